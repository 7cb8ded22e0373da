namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Takes away the tokens of events that are over. Part of other commands.</summary>
public static class ExpiredItemCleanupCommand
{
    public static void ExecuteCleanup(ModelCommandContext context, ModelRef<PlayerModel> Player)
    {
        var ged = context.GetGed();
        var time = context.Time;
        var openEvents = ged.Where<EventCalendar>(
            row => row.StartTime < time && time < row.StartTime + row.ShopDuration * 1000);
        foreach (var item in Player.Ref.Inventory)
            if (item.Amount > 0
                && ged.Find<Item>(item.Id)?.Type == ItemType.ExpiringEventToken
                && !openEvents.Exists(row => row.RewardItem == item.Id))
            {
                Player.Ref.AddExpiredItem(item, time, context.AnalyticsManager, context.ModelService);
                item.Amount = 0;
            }
    }
}
