namespace Ashmere.Model.Combat;

using Korvane.Sdk.Math;

public struct CombatPlayerShotHitDetails
{
    public CombatEntityType EntityType;
    public CombatActorModel? ActorModel;
    public FixedPoint ActorHealthBeforeHit;

    /// <summary>Below 0 when the hit did more than was needed.</summary>
    public FixedPoint ActorHealthAfterHit;

    public readonly bool HasLandedOnActor => EntityType switch
    {
        CombatEntityType.Rotling or CombatEntityType.Hero or CombatEntityType.Cover => true,
        CombatEntityType.Prop => ActorModel != null,
        _ => false,
    };
}
