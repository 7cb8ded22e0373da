namespace Vexo.Sdk.Iap;

using Korvane.Sdk.Analytics.Model;
using Korvane.Sdk.ModelFramework;

/// <summary>Base of the commands that change the wallet. Each change is reported with the purchase as it is then.</summary>
public abstract class WalletSharedCommand : SharedCommand
{
    public sealed override void Execute(SharedCommandContext context)
    {
        if (Execute((WalletModel)context.SharedModel, context.VexoContext) is { } changed)
            context.VexoContext.AnalyticService.SendPurchaseEvent(changed);
    }

    /// <summary>Answers the purchase that changed, or null.</summary>
    protected abstract Purchase? Execute(WalletModel wallet, ICommandExecutionContext2 context);
}
