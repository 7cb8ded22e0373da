/*
 * Subscribes to the inbox through the model service, after turning analytics tracking off.
 */
namespace Korvane.Sdk.ModelFramework;

public sealed class SubscribeInboxCommand : ModelCommand
{
    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        context.ModelService.SubscribeInbox();
    }
}
