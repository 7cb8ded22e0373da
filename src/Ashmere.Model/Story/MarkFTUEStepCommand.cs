namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Tells analytics how far a new player got.</summary>
public sealed class MarkFTUEStepCommand : ModelCommand
{
    public FTUEAnalyticsSteps AnalyticsStep;

    public MarkFTUEStepCommand() { }

    public MarkFTUEStepCommand(FTUEAnalyticsSteps analyticsStep) => AnalyticsStep = analyticsStep;

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.Analytics.RecordField("ftue_step_number", (int)AnalyticsStep);
        context.AnalyticsManager.Analytics.RecordField("ftue_step_name", AnalyticsStep.ToString());
    }
}
