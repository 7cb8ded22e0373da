namespace Ashmere.UX.ViewModel;

/// <summary>Why cards on offer for a mission lie as they do: whatever some of them bear a sign for counts before their power.</summary>
public sealed class CardOrder
{
    public CardOrder(IReadOnlyCollection<ItemViewModel> cards)
    {
        var most = cards.Select(GetPower).DefaultIfEmpty().Max();
        foreach (var card in cards)
            card.IsOutdone = GetPower(card) < most;
        HasEvent = cards.Any(card => card.ShowActiveTokenIcon);
        HasGuild = cards.Any(card => card.ShowActiveQuestIcon);
        HasQuests = cards.Any(card => card.ShowActiveSinglePlayerQuestIcon);
        HasBest = cards.Any(card => card.IsBestForTheFight);
        HasBad = cards.Any(card => card.IsBadForTheFight);
    }

    public bool HasEvent { get; }
    public bool HasGuild { get; }
    public bool HasQuests { get; }
    public bool HasBest { get; }
    public bool HasBad { get; }

    private static int GetPower(ItemViewModel card) => PlayerModelHelpers.GetPowerDisplayValue(card.Item, Ged.Instance);
}
