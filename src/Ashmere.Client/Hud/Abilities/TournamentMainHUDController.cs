namespace Ashmere.UX;

/// <summary>The way to the cup, which counts tickets and rewards. It hides while there is nothing to go there for.</summary>
public sealed class TournamentMainHUDController : SceneComponent
{
    private TournamentController? _tournamentController;

    public void Initialize(TournamentController tournamentController)
    {
        _tournamentController?.OnEvent -= OnEvent;
        _tournamentController = tournamentController;
        tournamentController.OnEvent += OnEvent;
        OnEvent(tournamentController.Context, new TournamentEvent(TournamentEventType.ContextReset, tournamentController.Pipeline.Time));
    }

    protected override void OnDestroy() => _tournamentController?.OnEvent -= OnEvent;

    private void OnEvent(TournamentLeaderboardPath context, TournamentEvent evt)
    {
        if (evt.Type is not (TournamentEventType.ContextReset or TournamentEventType.TournamentStarted or TournamentEventType.TicketAmountsHaveChanged
            or TournamentEventType.RewardClaimed or TournamentEventType.TournamentEnded))
            return;
        var ged = Ged.Instance;
        var player = _tournamentController!.PlayerController.Player;
        var time = _tournamentController.Pipeline.Time;
        Owner.GetBelow<MviController>(includeInactive: true)!.Bind(new TournamentMainHUDViewModel(ged.TournamentLookup, context.TournamentIndex, player, time));
        Owner.Active = FeatureUnlock.IsEnabled(player, ged, GameFeature.Tournament)
            && (ged.TournamentLookup.HasAnyOngoingOrComingUpTournaments(time) || player.Tournament.PendingRewards.Count > 0
                || !ged.GetConfig<bool>("Tournament.HideMapButtonWhenPossible"));
    }
}
