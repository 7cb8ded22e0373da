namespace Korvane.Sdk.Analytics.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Reports something that the client did outside the models.</summary>
public sealed class ClientCommandAnalyticsCommand : ModelCommand
{
    public string? Type;

    public string? Data;

    public override void Execute(ModelCommandContext context)
    {
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("CustomEventType", "ClientCommand");
        analytics.RecordField("CommandType", Type);
        analytics.RecordField("CommandData", Data);
    }
}
