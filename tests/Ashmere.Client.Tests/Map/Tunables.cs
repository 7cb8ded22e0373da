namespace Ashmere.Client.Tests.Map;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>Game data that hold nothing but tunables.</summary>
internal static class Tunables
{
    public static Ged Set(params (string Key, object Value)[] values)
    {
        var ged = new Ged
        {
            Id = "Test",
            Configuration = [.. values.Select(v => new Configuration
            {
                Id = v.Key,
                IntValue = v.Value as int? ?? 0,
                BoolValue = v.Value as bool? ?? false,
                FixedPointValue = (FixedPoint)(v.Value as float? ?? 0),
            })],
        };
        ged.Initialize();
        return Ged.Instance = ged;
    }
}
