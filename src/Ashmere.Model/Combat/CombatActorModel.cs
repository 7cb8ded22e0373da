namespace Ashmere.Model.Combat;

using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Anything in a fight that can be hurt.</summary>
public partial class CombatActorModel : Model
{
    public FixedPoint Health;
    public FixedPoint MaxHealth;

    /// <summary>The place of the layout where the actor stands or appears.</summary>
    public string? SpawnId;

    public bool DeathIsRegistered;
    public string? Tags;
    public FixedPoint PlayerDamageInflicted;

    /// <summary>The part of its speed that the actor lost for now.</summary>
    public FixedPoint SlowAmount;

    public long SlowEndTime;
    public SpawnParameters? SpawnParameters;

    public bool IsAlive => Health > 0;

    public bool IsDead => !IsAlive;
}
