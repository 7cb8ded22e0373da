namespace Ashmere.UX.ViewModel;

/// <summary>How often the player got each reward that grows rarer.</summary>
public sealed class DebugInfoViewModel(PlayerModel player) : ViewModelBase
{
    public string DiminishingReturns =>
        string.Join('\n', player.DiminishingReturns.CollectedGachas.Select(gacha => $"{gacha.Key} - {gacha.Value}").Prepend("Diminishing returns:"));
}
