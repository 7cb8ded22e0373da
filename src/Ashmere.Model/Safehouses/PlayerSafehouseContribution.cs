namespace Ashmere.Model;

public sealed partial class PlayerSafehouseContribution
{
    public string? SafehouseId;
    public Guid RegionId;
    public List<PlayerSafehouseContributionForLevel> Amount = [];
    public long Expiration;
}
