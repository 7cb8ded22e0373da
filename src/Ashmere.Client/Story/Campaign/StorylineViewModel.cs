namespace Ashmere.UX.Popup;

using Ashmere.Model.Storyline;
using Ashmere.States;

/// <summary>The whole campaign as one road, and the mission on it that the player looks at.</summary>
public sealed class StorylineViewModel : ViewModelBase
{
    /// <param name="pipeline">That of the session.</param>
    /// <param name="player">Whose campaign it is.</param>
    /// <param name="hintedUid">The mission to show first, or -1 for the current one.</param>
    public StorylineViewModel(CommandPipeline pipeline, PlayerModel player, int hintedUid)
    {
        var progress = player.StorylineProgress!;
        var lookup = Ged.Instance.StorylineLookup;
        List<StorylineMilestoneMissionViewModel> missions = [];
        for (var i = 0; i < lookup.MissionCount; i++)
        {
            var mission = lookup.GetMission(i)!;
            var milestone = new StorylineMilestoneMissionViewModel(pipeline, player, mission, progress.GetMissionCompletion(mission));
            missions.Add(milestone);
            Milestones.Add(milestone);
            if (mission.IsFinale)
                Milestones.Add(new StorylineMilestoneRewardViewModel(mission.Chapter.Index, milestone.MissionCompletion)
                {
                    Chest = Ged.Instance.FindGacha(mission.GachaName, mission.GachaLevel)?.ChestObject
                });
        }

        var selected = missions.Find(milestone => milestone.Mission!.Uid == hintedUid)
            ?? missions.Find(milestone => milestone.Mission == progress.CurrentMission)
            ?? missions[^1];
        selected.IsSelected = true;
        SelectedMilestone = selected;
        SelectedMission = new StorylineMissionViewModel(pipeline, player, selected);
        Milestones.Add(new StorylineMilestoneMissionViewModel(
            pipeline, player, null, missions[^1].IsFinished ? StorylineMissionCompletion.Unlocked : StorylineMissionCompletion.Locked));
    }

    public List<StorylineMilestoneViewModel> Milestones { get; } = [];

    public StorylineMilestoneViewModel SelectedMilestone { get; private set; }

    public StorylineMissionViewModel SelectedMission { get; private set; }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "OnMilestoneClick")
            OnMilestoneClick((StorylineMilestoneViewModel)item!, sender?.Owner);
        else if (action == "OnCloseClick" || (action == "OnAdviceClick" && SelectedMission.IsUnlocked))
            StateManager.Instance.ApplyStateTransition("map");
    }

    private void OnMilestoneClick(StorylineMilestoneViewModel milestone, SceneObject? clicked)
    {
        if (milestone.IsMission)
        {
            SelectedMilestone.IsSelected = false;
            SelectedMilestone = milestone;
            milestone.IsSelected = true;
        }

        SelectedMission = milestone.OnClick(clicked, SelectedMission);
        MarkDirty();
    }
}
