namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>The values of one rotling type at the level of its parent.</summary>
public sealed class PowerCurve_Rotling : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public RotlingType RotlingType { get; set; }

    /// <summary>What one such rotling costs of a mission's spawn budget.</summary>
    public FixedPoint MissionSpawnCost { get; set; }

    /// <summary>The rotling's body-shot damage multiplier.</summary>
    public FixedPoint Armor { get; set; }
}
