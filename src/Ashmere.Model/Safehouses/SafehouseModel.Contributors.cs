namespace Ashmere.Model;

// Who brought the most survivors governs the house.
public sealed partial class SafehouseModel
{
    public SafehouseContributor? GetContributor(Guid playerId) =>
        Contributors.FirstOrDefault(contributor => contributor.PlayerId == playerId);

    /// <summary>Those who brought someone at the present level.</summary>
    public List<SafehouseContributor> GetCurrentContributors() =>
        [.. Contributors.Where(contributor => contributor.GetContributionAt(Level) > 0)];

    public List<Guid> GetAllContributorIds() => [.. Contributors.Select(contributor => contributor.PlayerId)];

    public List<Guid> GetCurrentContributorIds() =>
        GetCurrentContributors().ConvertAll(contributor => contributor.PlayerId);

    /// <summary>The governor, or null.</summary>
    public SafehouseContributor? GetHighestTotalContributor() => GetHighest([.. Contributors]);

    public SafehouseContributor? GetHighestCurrentContributor() => GetHighest(GetCurrentContributors());

    public bool GetPlayerBecomesGovernorWithAddedContribution(Guid playerId, int nRescuees) =>
        GetHighestTotalContributor() is not { } governor
        || governor.GetTotalContributions() < nRescuees + (GetContributor(playerId)?.GetTotalContributions() ?? 0);

    /// <param name="importContribution">
    /// The player's own record, which already holds the amount. It counts for a player whom the house doesn't know, or
    /// doesn't know any more.
    /// </param>
    /// <param name="time">Not needed.</param>
    /// <param name="maxRescuees">Not needed.</param>
    public void Contribute(
        Guid playerId, int amount, PlayerSafehouseContribution importContribution, long time, int maxRescuees)
    {
        RescueeCount += Math.Max(0, amount);
        RescueeCountAtCurrentLevel += Math.Max(0, amount);
        if (GetContributor(playerId) is { } contributor)
        {
            contributor.Add(Level, amount);
            return;
        }

        contributor = new SafehouseContributor { PlayerId = playerId };
        foreach (var contribution in importContribution.Amount)
            contributor.Add(contribution.Level, contribution.Amount);
        Contributors.Add(contributor);
    }

    private SafehouseContributor? GetHighest(List<SafehouseContributor> candidates)
    {
        if (Contributors.Count == 1)
            return Contributors[0];
        candidates.StableSort((left, right) => right.PlayerId.CompareTo(left.PlayerId));
        candidates.StableSort((left, right) => left.CompareTo(right));
        return candidates.FirstOrDefault();
    }

    public sealed class SafehouseContributor : IComparable<SafehouseContributor>
    {
        public Guid PlayerId;
        public OrderedDictionary<int, int> ContributionsPerLevel = [];

        /// <summary>Where the house's thanks go. Empty for those who came before houses remembered it.</summary>
        public Guid InboxId;

        public int GetContributionAt(int level) => ContributionsPerLevel.GetValueOrDefault(level);

        public int GetTotalContributions() => ContributionsPerLevel.Values.Sum();

        public int CompareTo(SafehouseContributor? other) =>
            (other?.GetTotalContributions() ?? 0).CompareTo(GetTotalContributions());

        internal void Add(int level, int amount) => ContributionsPerLevel[level] = GetContributionAt(level) + amount;
    }
}
