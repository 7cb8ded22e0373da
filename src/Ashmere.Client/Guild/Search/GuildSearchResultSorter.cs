namespace Ashmere.GuildSearch;

/// <summary>Puts first what suits the player best.</summary>
public sealed class GuildSearchResultSorter
{
    public double ComputeGlobalScore(GuildSearchGedValues gedValues, GuildDiscovery discovery) => gedValues.Weights.Intrinsic * discovery.DiscoverableValue;

    public double ComputePersonalizedScore(GuildSearchGedValues gedValues, GuildSearcherInfo searcherInfo, GuildDiscovery discovery)
    {
        var weights = gedValues.Weights;
        var findings = new GuildSearchResultFindings(searcherInfo, discovery);
        return weights.Location * findings.DistanceFromSearcherToGuild
            + weights.Language * (findings.SearcherLanguageMatchesGuildLanguage ? 1 : 0)
            + weights.MinimumMemberLevel * findings.SearcherLevelToLowestGuildMemberLevelDelta
            + weights.MedianMemberLevel * findings.SearcherLevelToMedianGuildMemberLevelDelta
            + weights.MaximumMemberLevel * findings.SearcherLevelToHighestGuildMemberLevelDelta
            + weights.MemberCount * findings.GuildMemberCount
            + weights.DaysSinceLastUpdate * findings.ElapsedDaysSinceLastGuildActivity
            + weights.Open * (findings.GuildIsOpen ? 1 : 0);
    }

    public double ComputeTotalScore(GuildSearchGedValues gedValues, GuildSearcherInfo searcherInfo, GuildDiscovery discovery) =>
        ComputeGlobalScore(gedValues, discovery) + ComputePersonalizedScore(gedValues, searcherInfo, discovery);

    /// <summary>Guilds that suit equally well keep their order. A negative capacity keeps all.</summary>
    public void Sort(GuildSearchGedValues gedValues, GuildSearcherInfo searcherInfo, List<GuildDiscovery> results, int resultCapacity)
    {
        List<GuildDiscovery> sorted = [.. results.OrderByDescending(guild => ComputeTotalScore(gedValues, searcherInfo, guild))];
        results.Clear();
        results.AddRange(resultCapacity < 0 ? sorted : sorted.Take(resultCapacity));
    }
}
