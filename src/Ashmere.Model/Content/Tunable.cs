namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>A row with one value of each kind; readers take the one of the type they ask for.</summary>
public abstract class Tunable : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public string StringValue { get; set; } = null!;

    public int IntValue { get; set; }

    public long LongValue { get; set; }

    public bool BoolValue { get; set; }

    public FixedPoint FixedPointValue { get; set; }
}
