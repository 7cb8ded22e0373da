/*
 * Holds one piece of cover in a fight; Init passes health, spawn id and tags to the shorter
 * overload and stores the rest itself, so Id is null until then.
 */
namespace Ashmere.Model.Combat;

using Korvane.Sdk.Math;

public sealed partial class CoverModel : CombatActorModel
{
    public string Id = null!;
    public string? VisualId;

    /// <summary>The part of the damage that passes through.</summary>
    public FixedPoint DamageThrough;

    public void Init(
        FixedPoint health, FixedPoint damageThrough, string id, string? visualId, string? spawnId, string? tags)
    {
        Init(health, spawnId, tags);
        VisualId = visualId;
        DamageThrough = damageThrough;
        Id = id;
    }
}
