namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Remembers which product a purchase in the store is for, until it is delivered.</summary>
public sealed class RegisterPendingPurchaseCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid TransactionId;
    public string ShopProductId = null!;
    public long RegisterationDate;

    /// <summary>The purchase was completed before anybody registered it.</summary>
    public bool IsRecoveryCase;

    public RegisterPendingPurchaseCommand() { }

    public RegisterPendingPurchaseCommand(
        PlayerModel player, Guid transactionId, string shopProductId, long time, bool isRecoveryCase)
    {
        Player = new ModelRef<PlayerModel>(player);
        TransactionId = transactionId;
        ShopProductId = shopProductId;
        RegisterationDate = time;
        IsRecoveryCase = isRecoveryCase;
    }

    public override void Execute(ModelCommandContext context)
    {
        if (string.IsNullOrEmpty(ShopProductId))
            return;
        if (TransactionId == Guid.Empty)
            context.VexoContext.LoggingService.Warn(() =>
                $"TransActionId for IAP shop item {ShopProductId} is empty. Registering pending IAP with empty GUID");
        context.AnalyticsManager.Analytics.RecordField("purchase_recovery", IsRecoveryCase.ToString());
        var pending = Player.Ref.PendingIAPList;
        if (!pending.Exists(item => item.TransactionId == TransactionId))
            pending.Add(new PendingIapItem(TransactionId, ShopProductId, RegisterationDate));
    }
}
