namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

internal static class SupportItems
{
    /// <summary>Adds the item past its caps.</summary>
    /// <param name="error">What the log says of a failure, before the item.</param>
    internal static void Give(
        ModelCommandContext context, PlayerModel player, string itemId, int amount, ItemAdditionFlags flags, string error)
    {
        try
        {
            player.AddItem(
                context.ModelService,
                new ItemModel { Id = itemId, Amount = amount },
                context.GetGed(),
                context.AnalyticsManager,
                context.Time,
                flags | ItemAdditionFlags.AllowOverflow,
                null,
                0);
        }
        catch (Exception e)
        {
            context.VexoContext.LoggingService.Error(() => $"{error}={itemId} Amount={amount} ex={e}");
        }
    }

    /// <summary>Takes as much as the player has.</summary>
    /// <param name="amount">Below 0.</param>
    internal static void Take(PlayerModel player, string itemId, int amount)
    {
        if (player.GetItem(itemId) is { } stack)
            player.ConsumeItem(new ItemModel { Id = itemId, Amount = (int)Math.Min(stack.Amount, -(long)amount) });
    }

    internal static void LogClaimError(ModelCommandContext context, string itemId, int amount, string reason) =>
        context.VexoContext.LoggingService.Error(() =>
            "Unable to add claimable item support message from ClaimableItemSupportCommand about item "
            + $"Id={itemId} Amount={amount}{reason}");
}
