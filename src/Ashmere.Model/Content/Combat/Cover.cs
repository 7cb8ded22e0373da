namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>One kind of cover that shields an actor in combat.</summary>
public sealed class Cover : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>Multiplies the cover's health.</summary>
    public FixedPoint HealthMultiplier { get; set; }

    /// <summary>The share of damage that passes through the cover.</summary>
    public FixedPoint DamageThrough { get; set; }

    /// <summary>Blank-separated tag words.</summary>
    public string Tags { get; set; } = null!;
}
