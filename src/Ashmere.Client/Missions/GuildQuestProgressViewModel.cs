namespace Ashmere.UX.Popup;

using System.Globalization;

/// <summary>How far a fight has advanced a task of the guild's board.</summary>
public sealed class GuildQuestProgressViewModel(
    int questNumber, string questDescription, int currentProgress, int previousProgress, int maxProgress, bool isMoreGuildProgressTalentApplied)
{
    private bool _animationCompleted;

    /// <summary>The task's square on the board.</summary>
    public string QuestNumber { get; } = questNumber.ToString(CultureInfo.InvariantCulture);

    public string QuestDescription { get; } = questDescription;

    public MviProgressValueAnimator.AnimationValues QuestProgress { get; } = new()
    {
        Id = questNumber, StartValue = previousProgress, TargetValue = currentProgress, MaxValue = maxProgress,
    };

    /// <summary>Only once the player has seen it get there.</summary>
    public bool IsCompleted => _animationCompleted && currentProgress >= maxProgress;

    /// <summary>Whether a talent has added to it.</summary>
    public bool IsMoreGuildProgressTalentApplied { get; } = isMoreGuildProgressTalentApplied;

    /// <summary>The same on a bar.</summary>
    public MviAnimatedProgressBarWithDelta.AnimationValues Gain => QuestProgress.OnBar();

    /// <summary>How much of the task this fight has done.</summary>
    public float GainedShare => (currentProgress - previousProgress) / (float)maxProgress;

    public bool IsQuest(int id) => id == questNumber;

    public void SetAnimationComplete() => _animationCompleted = true;
}
