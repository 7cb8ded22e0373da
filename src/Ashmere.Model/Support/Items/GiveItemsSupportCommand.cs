namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Adds items to the inventory at once.</summary>
public sealed class GiveItemsSupportCommand : PlayerSupportCommand
{
    /// <summary>Amounts by item id.</summary>
    public OrderedDictionary<string, int> Items = [];

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        foreach (var (id, amount) in Items)
            SupportItems.Give(context, Player.Ref, id, amount, default, "Unable to give item Id");
    }
}
