namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>One tunable of the tutorial; its Id is the key that code reads and begins with "FTUE.".</summary>
public sealed class FTUEConfiguration : IGedItem, ITunable
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public string StringValue { get; set; } = null!;

    public int IntValue { get; set; }

    public long LongValue { get; set; }

    public bool BoolValue { get; set; }

    public FixedPoint FixedPointValue { get; set; }
}
