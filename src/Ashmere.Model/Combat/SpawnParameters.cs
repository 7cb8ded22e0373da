namespace Ashmere.Model.Combat;

/// <summary>When an actor enters the fight.</summary>
public sealed class SpawnParameters
{
    /// <summary>-1 for a place that no time opens.</summary>
    public int ActivationDelayInMillisecondsAfterCombatStart;

    /// <summary>The place opens when no more than this part of the first rotlings lives.</summary>
    public int ActivationOnPercentageOfInitialRotlingsAlive;

    public int RotlingSpawnDelayInMilliseconds;
}
