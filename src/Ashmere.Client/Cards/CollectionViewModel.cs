namespace Ashmere.UX.Popup;

using Ashmere.UX.ViewModel;

/// <summary>The cards of one tab.</summary>
public sealed class CollectionViewModel(Action<ItemViewModel> onClick, Action onEditTeam) : ViewModelBase
{
    /// <summary>Names the tab's kind of cards.</summary>
    public required string Tab { get; init; }

    /// <summary>The player's own.</summary>
    public required List<ItemViewModel> Items { get; init; }

    /// <summary>Those that can be found.</summary>
    public required List<ItemViewModel> AvailableItems { get; init; }

    /// <summary>Those of higher levels.</summary>
    public required List<ItemViewModel> UnavailableItems { get; init; }

    /// <summary>Raiders wait for a team, and there are heroes enough to choose from.</summary>
    public required bool ShowsTeam { get; init; }

    /// <summary>Of perks the player may have none, and at first the chests have none either.</summary>
    public string Nothing => AvailableItems is [] && UnavailableItems is [var first, ..]
        ? Localization.Instance.GetText("CollectionPopup.FromLevel", first.ItemDef.UnlockLevel)
        : Localization.Instance.GetText("CollectionPopup.Nothing");

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        switch (action)
        {
            case "OpenDetails":
                onClick((ItemViewModel)item!);
                break;
            case "Explain" when sender != null:
                Tooltip.Explain(sender.Owner, Localization.Instance.GetText(((ItemViewModel)item!).Id + ".Description"));
                break;
            case "EditTeam":
                onEditTeam();
                break;
            default:
                throw new NotImplementedException($"Action {action} not implemented.");
        }
    }
}
