namespace Ashmere.Model;

using Ashmere.Model.Content;

public static class CardThresholdEvaluator
{
    /// <summary>
    /// How many of the cards count: each for a reward, but only once when a card has to reach something.
    /// </summary>
    public static int GetProgressAmount(
        string? hook, string? cardTag, int threshold, List<CardWithAmount> cards, PlayerModel? player, Status status, Ged ged)
    {
        var fitting = cards.Where(card => card.Id != null && TagHelpers.FitsTag(cardTag, card.Tags));
        if (threshold < 1 || hook == QuestHook.CollectCard)
            return fitting.Sum(card => card.Amount);
        var amount = 0;
        foreach (var card in fitting)
            if (!status.CardIds.Contains(card.Id) && HasReached(hook, threshold, card.Id, player, ged))
            {
                amount += card.Amount;
                status.CardIds.Add(card.Id);
            }
        return amount;
    }

    private static bool HasReached(string? hook, int threshold, string id, PlayerModel? player, Ged ged)
    {
        var item = player?.GetItem(id);
        return hook switch
        {
            QuestHook.ModCardState => item != null
                && (player!.UnlockedHeroTalents.TryGetValue(id, out var talents) || player.UnlockedWeaponTalents.TryGetValue(id, out talents))
                && talents >= threshold,
            QuestHook.CollectCardState or QuestHook.OwnCardState => item?.Level >= threshold,
            QuestHook.ReachCardPower => item != null && ged.Find<Item>(id) is { } row
                && PowerCurveHelpers.GetPowerDisplayValue(item.Level, row, ged) >= threshold,
            _ => true,
        };
    }
}
