namespace Ashmere.Model.Combat;

/// <summary>When an actor enters the fight.</summary>
public sealed class SpawnParameters
{
    /// <summary>-1 for a place that no time opens.</summary>
    public int ActivationDelayInMillisecondsAfterCombatStart;

    /// <summary>The place opens when no more than this part of the first rotlings lives.</summary>
    public int ActivationOnPercentageOfInitialRotlingsAlive = 100;

    public int RotlingSpawnDelayInMilliseconds;

    public SpawnParameters() { }

    /// <summary>As designers write them: a part without a delay opens by the part alone, and 100 means at once.</summary>
    public SpawnParameters(int activationDelay, int activationPercentage, int spawnDelay)
    {
        ActivationOnPercentageOfInitialRotlingsAlive = activationPercentage < 1 ? 100 : activationPercentage;
        ActivationDelayInMillisecondsAfterCombatStart = ActivationOnPercentageOfInitialRotlingsAlive switch
        {
            < 100 when activationDelay == 0 => -1,
            100 when activationDelay > 0 => 0,
            _ => activationDelay,
        };
        RotlingSpawnDelayInMilliseconds = spawnDelay;
    }
}
