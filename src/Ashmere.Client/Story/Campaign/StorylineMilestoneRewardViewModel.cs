namespace Ashmere.UX.Popup;

using Ashmere.Model.Storyline;

/// <summary>What waits at the end of a chapter.</summary>
public sealed class StorylineMilestoneRewardViewModel(int chapterIndex, StorylineMissionCompletion lastMission) : StorylineMilestoneViewModel
{
    /// <summary>That of the chapter's last mission, for the player to know it again.</summary>
    public string? Chest { get; init; }

    public override bool IsMission => false;

    public override bool IsAvailable => true;

    public override bool IsUnlocked => IsFinished;

    public override bool IsFinished { get; } = lastMission == StorylineMissionCompletion.Finished;

    public override string ShortTitle => "";

    public override Color Color => Color.White;

    public override Sprite? Sprite => SpriteDefinitions.Instance.Get(Chest ?? "Chest");

    public override StorylineMissionViewModel OnClick(SceneObject? clicked, StorylineMissionViewModel selectedMission)
    {
        PopupManager.Instance.Close<Tooltip>();
        if (clicked != null)
            Tooltip.Explain(clicked, StorylineLocalization.GetChapterRewardText(chapterIndex));
        return selectedMission;
    }
}
