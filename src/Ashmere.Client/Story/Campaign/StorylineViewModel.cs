using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.Model.Storyline;
using Ashmere.States;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.UX.Mvi;

namespace Ashmere.UX.Popup;

/// <summary>The whole campaign as one road, and the mission on it that the player looks at.</summary>
public sealed class StorylineViewModel : ViewModelBase
{
    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;

    /// <param name="pipeline">That of the session.</param>
    /// <param name="player">Whose campaign it is.</param>
    /// <param name="hintedUid">The mission to show first, or -1 for the current one.</param>
    public StorylineViewModel(CommandPipeline pipeline, PlayerModel player, int hintedUid)
    {
        (_pipeline, _player) = (pipeline, player);
        StorylineProgress progress = player.StorylineProgress!;
        StorylineLookup lookup = Ged.Instance.StorylineLookup;
        for (int i = 0; i < lookup.MissionCount; i++)
        {
            StorylineChapterMission mission = lookup.GetMission(i)!;
            Milestones.Add(new StorylineMilestoneViewModel(player, mission, progress.GetMissionCompletion(mission)));
        }

        SelectedMilestone = Milestones.Find(milestone => milestone.Mission!.Uid == hintedUid)
            ?? Milestones.Find(milestone => milestone.Mission == progress.CurrentMission)
            ?? Milestones[^1];
        SelectedMilestone.IsSelected = true;
        SelectedMission = new StorylineMissionViewModel(pipeline, player, SelectedMilestone);
        Milestones.Add(new StorylineMilestoneViewModel(
            player, null, Milestones[^1].IsFinished ? StorylineMissionCompletion.Unlocked : StorylineMissionCompletion.Locked));
    }

    public List<StorylineMilestoneViewModel> Milestones { get; } = [];

    public StorylineMilestoneViewModel SelectedMilestone { get; private set; }

    public StorylineMissionViewModel SelectedMission { get; private set; }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "OnMilestoneClick")
            Select((StorylineMilestoneViewModel)item!);
        else if (action == "OnCloseClick")
            StateManager.Instance.ApplyStateTransition("map");
    }

    private void Select(StorylineMilestoneViewModel milestone)
    {
        SelectedMilestone.IsSelected = false;
        SelectedMilestone = milestone;
        milestone.IsSelected = true;
        if (milestone.IsAvailable && milestone.ShortTitle != SelectedMission.ShortTitle)
            SelectedMission = new StorylineMissionViewModel(_pipeline, _player, milestone);
        MarkDirty();
    }
}
