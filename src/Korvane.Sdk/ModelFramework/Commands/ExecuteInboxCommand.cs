namespace Korvane.Sdk.ModelFramework;

/// <summary>Runs the oldest command that waits in the player's inbox.</summary>
public sealed class ExecuteInboxCommand : ModelCommand
{
    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        context.ModelService.ExecuteInboxCommand();
    }
}
