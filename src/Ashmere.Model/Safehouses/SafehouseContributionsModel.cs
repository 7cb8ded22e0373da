namespace Ashmere.Model;

/// <summary>What the player gave to safehouses.</summary>
public sealed class SafehouseContributionsModel
{
    /// <summary>Thirty days.</summary>
    public const long DefaultTimeout = 30 * TimeSpan.MillisecondsPerDay;

    public List<PlayerSafehouseContribution> Contributions = [];

    public PlayerSafehouseContribution AddAndGetContribution(
        string safehouseId, Guid regionId, int amount, int level, long timeNow)
    {
        var contribution = Find(safehouseId, regionId);
        if (contribution == null)
            Contributions.Add(
                contribution = new PlayerSafehouseContribution { SafehouseId = safehouseId, RegionId = regionId });
        contribution.AddContribution(amount, level);
        contribution.Expiration = timeNow + DefaultTimeout;
        return contribution;
    }

    /// <summary>Keeps what the player gave to that safehouse for another while.</summary>
    public void RefreshExpiration(string? safehouseId, Guid regionId, long timeNow)
    {
        if (Find(safehouseId, regionId) is { } contribution)
            contribution.Expiration = timeNow + DefaultTimeout;
    }

    /// <summary>Forgets the contributions that ran out long ago.</summary>
    public void ExpireContributions(long time)
    {
        foreach (var forgotten in Aside.FindForgotten(Contributions, contribution => contribution.Expiration, time))
            Contributions.Remove(forgotten);
    }

    private PlayerSafehouseContribution? Find(string? safehouseId, Guid regionId) =>
        Contributions.Find(contribution => contribution.SafehouseId == safehouseId && contribution.RegionId == regionId);
}
