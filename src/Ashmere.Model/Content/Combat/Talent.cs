namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>The values of one talent. Its Id is the talent's key, which also selects the talent's behaviour.</summary>
public sealed class Talent : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The talent's chance to act.</summary>
    public FixedPoint ChancePercentage { get; set; }

    public bool ChancePercentageStacks { get; set; }

    /// <summary>A second chance value of the talent.</summary>
    public FixedPoint SecondaryChancePercentage { get; set; }

    /// <summary>The second chance stacks.</summary>
    public bool SecondaryChancePercentageStacks { get; set; }

    /// <summary>How long the talent's effect lasts.</summary>
    public FixedPoint Duration { get; set; }

    public bool DurationStacks { get; set; }

    /// <summary>The strength of the talent's effect.</summary>
    public FixedPoint Payload { get; set; }

    public bool PayloadStacks { get; set; }

    /// <summary>The radius of the talent's area of effect.</summary>
    public FixedPoint Range { get; set; }

    /// <summary>The shape of that area.</summary>
    public AreaType AreaType { get; set; }
}
