namespace Korvane.Sdk.Iap;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks the backend for the player's wallet, which makes a new one for a new player.</summary>
public sealed class LoadWalletCommand : ModelCommand
{
    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        context.LoadOrCreateWallet();
    }
}
