/*
 * Lets the player start an attempt, or sends him to the ticket shop when he has neither an attempt
 * item nor a ticket item. Initialize binds a view model and listens to the controller until
 * OnClose. Changed ticket amounts bring a new view model, and a reset or a later phase of the
 * round closes the popup.
 */
namespace Ashmere.UX.Popup.Tournament;

using Ashmere.UX.ViewModels.Tournament;

/// <summary>Asks once more before a ticket is spent: the team stays as it is for all three stages.</summary>
public sealed class TournamentLoadoutConfirmationPopup : PopupBase
{
    private TournamentController? _tournamentController;
    private TournamentLoadoutConfirmationViewModel _viewModel = null!;

    public MviController Controller { get; set; } = null!;

    public void Initialize(TournamentController tournamentController, TournamentLeaderboardPath context)
    {
        _tournamentController = tournamentController;
        Rebind(context);
        tournamentController.OnEvent -= OnEvent;
        tournamentController.OnEvent += OnEvent;
    }

    public override void OnClose()
    {
        _tournamentController?.OnEvent -= OnEvent;
        base.OnClose();
    }

    public void OnCancelClick() => PopupManager.Instance.Close(this);

    public void OnStartClick()
    {
        // Either item is enough. The choice is made at the click, from the view model bound last.
        if (_viewModel.HasAttemptItem || _viewModel.HasTicketItem)
            _tournamentController!.StartAttempt(_viewModel.Context);
        else
            Ged.Instance.TransitionToTicketShopSection(_viewModel.Context.TournamentIndex);
    }

    private void Rebind(TournamentLeaderboardPath context)
    {
        _viewModel = new TournamentLoadoutConfirmationViewModel(
            _tournamentController!.Pipeline, Ged.Instance, _tournamentController.PlayerController.Player, context, OnCancelClick, OnStartClick);
        Controller.Bind(_viewModel).WithForcedUpdates();
    }

    private void OnEvent(TournamentLeaderboardPath context, TournamentEvent evt)
    {
        switch (evt.Type)
        {
            // Rebinding builds the view model from the player again, so that OnStartClick decides
            // by the new one. The context is taken from the event.
            case TournamentEventType.TicketAmountsHaveChanged:
                PopupManager.Instance.Close<ShopOutOfCurrencyPopup>();
                Rebind(context);
                break;
            // The range follows the numeric order of the enum, so a type inserted between these
            // two would close the popup as well.
            case TournamentEventType.ContextReset
                or (>= TournamentEventType.TournamentDivisionRoundPlayFreezeStarted and <= TournamentEventType.Consolation):
                PopupManager.Instance.Close(this);
                break;
        }
    }
}
