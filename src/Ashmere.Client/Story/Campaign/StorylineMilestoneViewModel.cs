namespace Ashmere.UX.Popup;

/// <summary>A stone on the road of the campaign.</summary>
public abstract class StorylineMilestoneViewModel : ViewModelBase
{
    public bool IsSelected { get; set; }

    public abstract bool IsMission { get; }

    /// <summary>The story goes on here.</summary>
    public virtual bool IsCurrent => false;

    /// <summary>The chapters of the first hour lie before it.</summary>
    public virtual bool IsFirst => false;

    public abstract bool IsAvailable { get; }

    public abstract bool IsUnlocked { get; }

    public abstract bool IsFinished { get; }

    public abstract string ShortTitle { get; }

    public abstract Color Color { get; }

    /// <summary>In place of a title.</summary>
    public virtual Sprite? Sprite => null;

    /// <summary>Answers the mission that is shown beside the road from now on.</summary>
    /// <param name="clicked">What the player has touched.</param>
    /// <param name="selectedMission">The one that is shown.</param>
    public abstract StorylineMissionViewModel OnClick(SceneObject? clicked, StorylineMissionViewModel selectedMission);
}
