namespace Ashmere.Model;

/// <summary>The survivors whom the player brought to one safehouse.</summary>
public sealed class PlayerSafehouseContribution : IComparable<PlayerSafehouseContribution>
{
    public string? SafehouseId;
    public Guid RegionId;
    public List<PlayerSafehouseContributionForLevel> Amount = [];
    public long Expiration;

    public int TotalContribution => Amount.Sum(contribution => contribution.Amount);

    public int GetAmountAt(int level) => Amount.Find(contribution => contribution.Level == level)?.Amount ?? 0;

    public void AddContribution(int amount, int level)
    {
        var contribution = Amount.Find(contribution => contribution.Level == level);
        if (contribution == null)
            Amount.Add(contribution = new PlayerSafehouseContributionForLevel { Level = level });
        contribution.Amount += amount;
    }

    public int CompareTo(PlayerSafehouseContribution? other)
    {
        if (other == null)
            return 1;
        var order = string.CompareOrdinal(SafehouseId, other.SafehouseId);
        if (order == 0)
            order = (RegionId, Expiration, Amount.Count).CompareTo((other.RegionId, other.Expiration, other.Amount.Count));
        for (var i = 0; order == 0 && i < Amount.Count; i++)
            order = Amount[i].CompareTo(other.Amount[i]);
        return order;
    }
}
