namespace Korvane.Sdk.Analytics.Callback;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Newtonsoft.Json;
using Vexo.Sdk;

/// <summary>Asks the backend for a value that it computes about the player. The answer comes back later.</summary>
[method: JsonConstructor]
public sealed class UpdateAnalyticsValueCommand(AnalyticsValueType valueType) : ModelCommand
{
    public AnalyticsValueType ValueType { get; set; } = valueType;

    public override void Execute(ModelCommandContext context) =>
        context.VexoContext.AnalyticService.RequestValue(DateTime.UtcNow.ToUnixTimeMilliseconds(), ValueType);
}
