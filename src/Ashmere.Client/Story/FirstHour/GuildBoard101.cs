using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;

namespace Ashmere.StoryEngine;

/// <summary>Brings the player to the harbour, and introduces the lamplighters with their board.</summary>
public sealed class GuildBoard101 : BoardChapter
{
    private bool _uiReady;

    public override bool IsEnabled(GameFeature feature) => feature is not (GameFeature.NavigateToEvents or GameFeature.CanClaimTask) && base.IsEnabled(feature);

    public override object? GetRigParameter(RiggedFeature feature) =>
        feature is RiggedFeature.ChallengeEndOverlayDisabled or RiggedFeature.StartupStateQuests or RiggedFeature.CollectRewardsWithoutRewardPopupWhenResuming ? true : null;

    public override void Event(GameEvent e, object? parameters)
    {
        if (e == GameEvent.MapViewShutDown)
            _uiReady = true;
    }

    protected override IEnumerator Script()
    {
        _uiReady = false;
        Execute(new MoveToFakeLocationCommand(Player, Ged.Instance.GetFTUEConfig<string>("FTUE.Map101_LocationId")));
        Story.GlobalState!.LocationService.MoveToFakeLocation(Player.CurrentlyVisitedFakeLocationId!);
        // A restart first collects what the last fight has left.
        do
            yield return null;
        while (HasBoard && !_uiReady);
        if (!Story.IsCheckpointPassed(Checkpoint.GuildBoardTasksContextTutorialIntroCompleted))
        {
            if (HasBoard)
            {
                Say("FTUE.GuildBoard_101.Intro", proceedArrow: true);
                Record(FTUEAnalyticsSteps.Guildboard101Intro);
                yield return Until(GameEvent.AdvanceSequence);
                Say("FTUE.Avatar_101.Heads_Up", proceedArrow: true);
                yield return Until(GameEvent.AdvanceSequence, StopTalking);
            }

            Story.MarkCheckpoint(Checkpoint.GuildBoardTasksContextTutorialIntroCompleted);
        }

        Story.BeginChapter<FirstTimeAvatar>();
    }
}
