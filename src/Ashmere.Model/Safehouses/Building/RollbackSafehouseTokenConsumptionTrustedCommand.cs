namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Gives back the token of a safehouse that found no place.</summary>
public sealed class RollbackSafehouseTokenConsumptionTrustedCommand : TrustedCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string TokenId = null!;
    public int TokenAmount;

    public override void Execute(ModelCommandContext context)
    {
        context.VexoContext.LoggingService.Debug(
            () => $"Rolling back safe house upgrade tokens ({TokenId} x {TokenAmount})");

        // The player may have filled up the stock meanwhile. What was paid comes back all the same.
        Player.Ref.AddItem(
            context.ModelService,
            new ItemModel { Id = TokenId, Amount = TokenAmount },
            context.GetGed(),
            context.AnalyticsManager,
            context.Time,
            ItemAdditionFlags.AllowOverflow,
            null,
            0);
    }
}
