namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Adds an item to the inventory at once.</summary>
public sealed class GiveItemSupportCommand : PlayerSupportCommand
{
    public string ItemId = null!;
    public int Amount;

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        SupportItems.Give(context, Player.Ref, ItemId, Amount, default, "Unable to give item Id");
    }
}
