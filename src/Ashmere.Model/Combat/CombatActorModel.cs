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

    public virtual void InitSpawnParameters(SpawnParameters spawnParameters) => SpawnParameters = spawnParameters;

    public void Init(FixedPoint health, string? spawnId, string? tags)
    {
        Health = MaxHealth = health;
        SpawnId = spawnId;
        Tags = tags;
        SlowAmount = 0;
        SlowEndTime = 0;
        SpawnParameters = new SpawnParameters();
    }

    /// <summary>False when the actor is slowed for as long already.</summary>
    public bool SlowDownFor(long slowEndTime, FixedPoint slowAmount)
    {
        if (SlowEndTime >= slowEndTime)
            return false;
        SlowAmount = FixedPoint.Min(slowAmount, 1);
        SlowEndTime = slowEndTime;
        return true;
    }

    public FixedPoint GetSlowDownMultiplier(long time) => time >= SlowEndTime ? 1 : 1 - SlowAmount;
}
