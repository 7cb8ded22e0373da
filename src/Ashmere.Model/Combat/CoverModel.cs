namespace Ashmere.Model.Combat;

using Korvane.Sdk.Math;

public sealed partial class CoverModel : CombatActorModel
{
    public string Id = null!;
    public string? VisualId;

    /// <summary>The part of the damage that passes through.</summary>
    public FixedPoint DamageThrough;
}
