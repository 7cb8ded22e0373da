namespace Ashmere.UX.Popup;

using Ashmere.Model.Storyline;

/// <summary>A mission, or the end of what is written so far.</summary>
public sealed class StorylineMilestoneMissionViewModel(
    CommandPipeline pipeline, PlayerModel player, StorylineChapterMission? mission, StorylineMissionCompletion completion) : StorylineMilestoneViewModel
{
    public StorylineChapterMission? Mission { get; } = mission;

    public StorylineMissionCompletion MissionCompletion { get; } = completion;

    public override bool IsCurrent => IsAvailable && MissionCompletion is StorylineMissionCompletion.Unlocked or StorylineMissionCompletion.Started;

    public override bool IsFirst => Mission is { IndexGlobal: 0 };

    public override bool IsMission => true;

    public override bool IsAvailable => Mission != null;

    public override bool IsUnlocked => MissionCompletion != StorylineMissionCompletion.Locked;

    public override bool IsFinished => MissionCompletion == StorylineMissionCompletion.Finished;

    public override string ShortTitle { get; } = StorylineLocalization.GetMissionShortTitle(mission);

    public override Color Color { get; } = StorylineSprites.GetMissionDifficultyColor(player, mission);

    public override StorylineMissionViewModel OnClick(SceneObject? clicked, StorylineMissionViewModel selectedMission)
    {
        PopupManager.Instance.Close<Tooltip>();
        return IsAvailable && ShortTitle != selectedMission.ShortTitle ? new StorylineMissionViewModel(pipeline, player, this) : selectedMission;
    }
}
