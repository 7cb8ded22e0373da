namespace Ashmere.Model;

/// <summary>What the player gave to safehouses.</summary>
public sealed partial class SafehouseContributionsModel
{
    public List<PlayerSafehouseContribution> Contributions = [];

    /// <summary>Forgets the contributions that ran out by then.</summary>
    public void ExpireContributions(long time)
    {
        // Empty until safehouses take contributions; until then there is none that could run out.
    }
}
