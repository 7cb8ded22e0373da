namespace Ashmere.Model;

using Korvane.Sdk.Math;

public sealed class CompanionKilledParameters(FixedPoint time, int deadCompanions)
{
    /// <summary>The time of the fight.</summary>
    public FixedPoint Time { get; } = time;

    /// <summary>This one included.</summary>
    public int DeadCompanions { get; } = deadCompanions;
}
