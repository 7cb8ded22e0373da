namespace Ashmere.Model.Combat;

using Newtonsoft.Json;

/// <summary>One hit of a shot.</summary>
public struct CombatPlayerShotHit
{
    public ColliderType EntityColliderType;

    /// <summary>How many bodies the bullet went through before.</summary>
    public int PenetrationDepth;

    /// <summary>What the scene knows, and learns, of the hit. Empty on the backend.</summary>
    [JsonIgnore]
    public CombatPlayerShotHitDetails Details;
}
