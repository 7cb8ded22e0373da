namespace Ashmere.UX.Popup.Tournament;

using Ashmere.UX.ViewModel.Tournament;

/// <summary>What can be won in this round, and in the last one.</summary>
public sealed class TournamentRewardsPopup : PopupBase
{
    public MviController Controller { get; set; } = null!;

    /// <summary>Dresses what stands behind the chests.</summary>
    public TournamentLandingPageEnvironmentController Environment { get; set; } = null!;

    public void Initialize(TournamentController controller, TournamentLeaderboardPath context)
    {
        Controller.Bind(new TournamentRewardsViewModel(
            controller.PlayerController.Player, controller.Pipeline.PublicId, Ged.Instance.TournamentLookup, context, controller.Pipeline.Time)).WithForcedUpdates();
        Environment.UpdateEnvironment(context);
    }
}
