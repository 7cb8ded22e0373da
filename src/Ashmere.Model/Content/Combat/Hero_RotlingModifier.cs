namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>The hero's damage multiplier against one kind of rotling.</summary>
public sealed class Hero_RotlingModifier : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The rotling type it applies to.</summary>
    public RotlingType RotlingType { get; set; }

    /// <summary>Multiplies the damage against that type.</summary>
    public FixedPoint DamageMultiplier { get; set; }
}
