namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Puts the tokens of events that aren't open aside, and brings those of open ones back. Part of other commands.</summary>
public static class ExpiredItemCleanupCommand
{
    public static void ExecuteCleanup(ModelCommandContext context, ModelRef<PlayerModel> Player)
    {
        var ged = context.GetGed();
        var time = context.Time;
        var player = Player.Ref;
        foreach (var item in player.Inventory)
        {
            if (ged.Find<Item>(item.Id)?.Type != ItemType.ExpiringEventToken)
                continue;
            var open = FindOpenEvent(ged, item.Id, time)?.Id;
            // Tokens of no event go to the one that is open. Older saves don't say where theirs are from: these wait for the next one.
            var held = player.TokenEvents.GetValueOrDefault(item.Id);
            if (string.IsNullOrEmpty(held))
                held = open ?? held;
            if (held != null && held != open && item.Amount > 0)
            {
                player.AddExpiredItem(item, time, context.AnalyticsManager, context.ModelService);
                player.OtherTokens.Put(GetName(item, held), new ItemModel { Id = item.Id, Amount = item.Amount, Level = item.Level });
                item.Amount = 0;
            }
            if (open == null)
                continue;
            player.TokenEvents[item.Id] = open;
            if (player.OtherTokens.Take(GetName(item, open)) is { } kept)
                item.AddAmount(kept.Amount);
        }
    }

    internal static EventCalendar? FindOpenEvent(Ged ged, string itemId, long time) => ged.Where<EventCalendar>(
        row => row.RewardItem == itemId && row.StartTime < time && time < row.StartTime + row.ShopDuration * 1000).FirstOrDefault();

    private static string GetName(ItemModel item, string eventId) => $"{item.Id} {eventId}";
}
