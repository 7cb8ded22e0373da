namespace Ashmere.UX.ViewModels.Tournament;

using ItemViewModel = ViewModel.ItemViewModel;
using TournamentViewModel = ViewModel.Tournament.TournamentViewModel;

/// <summary>The team once more, before a ticket is spent on it.</summary>
public sealed class TournamentLoadoutConfirmationViewModel : ViewModelBase
{
    private readonly Action? _onCancelClick, _onStartClick;

    public TournamentLoadoutConfirmationViewModel(
        CommandPipeline pipeline, Ged ged, PlayerModel player, TournamentLeaderboardPath context, Action? onCancelClick, Action? onStartClick)
    {
        (Context, _onCancelClick, _onStartClick) = (context, onCancelClick, onStartClick);
        HasTicketItem = player.HasTournamentTicketItem(ged.TournamentLookup, context.TournamentIndex);
        HasAttemptItem = player.HasTournamentAttemptItem(ged.TournamentLookup, context.TournamentIndex);
        var ticket = ged.TournamentLookup.GetTournamentTicketId(context.TournamentIndex);
        TicketSmallIcon = ticket.Length == 0 ? null : SpriteDefinitions.Instance.GetSmallIcon(ticket);
        if (player.GetTournamentLoadOut(context.TournamentIndex) is not { } loadout)
            return;
        Stages = [.. loadout.Companions.Zip(loadout.Weapons, (hero, weapon) => (hero, weapon)).Select((pair, i) => new Stage(i + 1, MakeCard(pair.hero), MakeCard(pair.weapon)))];
        Multiplier = (double)loadout.CalculateHooksMultipliers(ged, ged.TournamentLookup.GetAllHooksDefinitions(context));

        ItemViewModel MakeCard(string id) => new(pipeline, player.GetItem(id)!, player, null, null, false, false, false) { DoNotShowProgressOverride = true };
    }

    public TournamentLeaderboardPath Context { get; }
    public IReadOnlyList<Stage> Stages { get; } = [];
    public double Multiplier { get; }
    public string MultiplierText => TournamentViewModel.FormatFactor(Multiplier);
    public bool HasTicketItem { get; }

    /// <summary>A ticket was spent already.</summary>
    public bool HasAttemptItem { get; }

    public Sprite? TicketSmallIcon { get; }
    public bool HasTicketIcon => TicketSmallIcon != null;

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "OnCancelClick")
            _onCancelClick?.Invoke();
        else if (action == "OnStartClick")
            _onStartClick?.Invoke();
    }

    /// <param name="Number">From 1.</param>
    /// <param name="Hero">Who goes.</param>
    /// <param name="Weapon">What with.</param>
    public sealed record Stage(int Number, ItemViewModel Hero, ItemViewModel Weapon);
}
