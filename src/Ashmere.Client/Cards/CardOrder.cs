namespace Ashmere.UX.ViewModel;

/// <summary>Why cards on offer for a mission lie as they do: whatever some of them bear a sign for counts before their power.</summary>
public sealed class CardOrder(IReadOnlyCollection<ItemViewModel> cards)
{
    public bool HasEvent { get; } = cards.Any(card => card.ShowActiveTokenIcon);
    public bool HasGuild { get; } = cards.Any(card => card.ShowActiveQuestIcon);
    public bool HasQuests { get; } = cards.Any(card => card.ShowActiveSinglePlayerQuestIcon);
    public bool HasGood { get; set; } = cards.Any(card => card.IsGoodForTheFight);
    public bool HasBad { get; } = cards.Any(card => card.IsBadForTheFight);
}
