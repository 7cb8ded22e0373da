namespace Ashmere.Model;

/// <summary>What the player gave to safehouses.</summary>
public sealed partial class SafehouseContributionsModel
{
    public List<PlayerSafehouseContribution> Contributions = [];

    /// <summary>Forgets the contributions that ran out by then.</summary>
    public void ExpireContributions(long time) =>
        Contributions.RemoveAll(contribution => time >= contribution.Expiration);
}
