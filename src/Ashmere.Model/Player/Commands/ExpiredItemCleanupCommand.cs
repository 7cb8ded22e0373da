namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Puts tokens aside that no open event takes, and brings them back if theirs is open after all. Part of other commands.</summary>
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
            if (FindOpenEvent(ged, item.Id, time)?.Id is { } open)
            {
                player.TokenEvents[item.Id] = open;
                if (player.OtherTokens.Take(GetName(item, open)) is { } kept)
                    item.AddAmount(kept.Amount);
            }
            // Older saves don't say where their tokens are from: these wait for the next event.
            else if (item.Amount > 0 && player.TokenEvents.TryGetValue(item.Id, out var held))
            {
                player.AddExpiredItem(item, time, context.AnalyticsManager, context.ModelService);
                player.OtherTokens.Put(GetName(item, held), new ItemModel { Id = item.Id, Amount = item.Amount, Level = item.Level });
                item.Amount = 0;
            }
        }
    }

    internal static EventCalendar? FindOpenEvent(Ged ged, string itemId, long time) => ged.Where<EventCalendar>(
        row => row.RewardItem == itemId && row.StartTime < time && time < row.StartTime + row.ShopDuration * 1000).FirstOrDefault();

    private static string GetName(ItemModel item, string eventId) => $"{item.Id} {eventId}";
}
