namespace Ashmere.UX.Popup;

using System.Globalization;

/// <summary>How far a fight has advanced one of the player's quests.</summary>
public sealed class PlayerQuestProgressViewModel(string description, QuestsProgressModel progress, int maxProgress, int viewNumber)
{
    private readonly int _achievedProgress = Math.Min(progress.Count, maxProgress);
    private bool _animationCompleted;

    public string QuestDescription { get; } = description;

    /// <summary>From what it was before the fight.</summary>
    public MviProgressValueAnimator.AnimationValues QuestProgress { get; } = new()
    {
        Id = viewNumber, StartValue = progress.Count - progress.LastProgressChange, TargetValue = Math.Min(progress.Count, maxProgress), MaxValue = maxProgress,
    };

    public int MaxProgress { get; set; }

    /// <summary>Its place among the rows, from 1.</summary>
    public string ViewId { get; } = viewNumber.ToString(CultureInfo.InvariantCulture);

    /// <summary>Only once the player has seen it get there.</summary>
    public bool IsCompleted => _animationCompleted && _achievedProgress >= maxProgress;

    /// <summary>The same on a bar.</summary>
    public MviAnimatedProgressBarWithDelta.AnimationValues Gain => QuestProgress.OnBar();

    public void SetAnimationComplete() => _animationCompleted = true;
}
