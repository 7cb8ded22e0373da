/*
 * Adds an identity, a type and a look to the common actor, for the objects that stand in a fight.
 */
namespace Ashmere.Model.Combat;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public sealed partial class CombatPropModel : CombatActorModel
{
    public string Id = null!;
    public PropType Type;
    public string? VisualId;

    /// <summary>Degrees; -1 to stand as the layout says.</summary>
    public int RotationYOffset;

    /// <summary>
    /// Health, spawn id and tags go to the base; only the rest is kept here.
    /// </summary>
    public void Init(
        FixedPoint health, string id, PropType type, string? visualId, string spawnId, string? tags, int rotationYOffset)
    {
        Init(health, spawnId, tags);
        Type = type;
        Id = id;
        VisualId = visualId;
        RotationYOffset = rotationYOffset;
    }
}
