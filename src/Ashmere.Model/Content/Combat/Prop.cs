namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>One kind of object placed in a combat scene by a mission layout; layouts refer to it by id.</summary>
public sealed class Prop : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public PropType Type { get; set; }

    /// <summary>The id of the prop's 3D look.</summary>
    public string VisualId { get; set; } = null!;

    /// <summary>Multiplies the prop's health.</summary>
    public FixedPoint HealthMultiplier { get; set; }

    /// <summary>Blank-separated tag words.</summary>
    public string Tags { get; set; } = null!;
}
