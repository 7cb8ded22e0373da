namespace Ashmere.Model;

/// <summary>A shelter that a player built for everybody, and to which all may bring rescued people.</summary>
public sealed partial class SafehouseModel
{
    public double Latitude;
    public double Longitude;

    /// <summary>Unique only in its region.</summary>
    public string? Id;

    /// <summary>The token from which it was built.</summary>
    public string ItemId = null!;

    public string OwnerId = null!;

    /// <summary>When it was built or last grew; 0 for a safehouse of the old economy.</summary>
    public long EvacuationStartedTime;

    public int RescueeCount;
    public int RescueeCountAtCurrentLevel;
    public int Level;
    public string? Location;
    public OrderedFixedSizeList<SafehouseContributor> Contributors = [];

    public sealed partial class SafehouseContributor : IComparable<SafehouseContributor>
    {
        public Guid PlayerId;
        public OrderedDictionary<int, int> ContributionsPerLevel = [];

        public int GetTotalContributions() => ContributionsPerLevel.Values.Sum();

        /// <summary>Who brought most comes first.</summary>
        public int CompareTo(SafehouseContributor? other) =>
            (other?.GetTotalContributions() ?? 0).CompareTo(GetTotalContributions());
    }
}
