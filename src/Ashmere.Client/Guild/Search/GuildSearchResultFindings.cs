/*
 * Compares one searcher with one guild and keeps the figures, all computed at construction. They
 * don't follow later changes to the guild. GuildSearchController writes them to its log through
 * ToString.
 */
namespace Ashmere.GuildSearch;

/// <summary>How a guild and somebody who searches for one suit each other.</summary>
public readonly struct GuildSearchResultFindings(GuildSearcherInfo searcher, GuildDiscovery guild)
{
    private const double DayMs = 86_400_000;

    /// <summary>In kilometres.</summary>
    public double DistanceFromSearcherToGuild { get; } = searcher.Location.DistanceToKm(new GeoCoordinates(guild.Location));

    /// <summary>
    /// The first two letters decide, so "en-GB" matches "en-US". A missing language counts as
    /// "en-US".
    /// </summary>
    public bool SearcherLanguageMatchesGuildLanguage { get; } = GuildSearchHelper.DoLanguageCodesMatch(searcher.Language, guild.Language);

    /// <summary>
    /// Distances between levels have no sign: a searcher of level 30 is 8 away from a lowest member
    /// of 22 and from one of 38.
    /// </summary>
    public int SearcherLevelToLowestGuildMemberLevelDelta { get; } = int.Abs(guild.LowestMemberLevel - searcher.Level);

    public double SearcherLevelToMedianGuildMemberLevelDelta { get; } = double.Abs(guild.MedianMemberLevel - searcher.Level);

    public int SearcherLevelToHighestGuildMemberLevelDelta { get; } = int.Abs(guild.HighestMemberLevel - searcher.Level);

    public int GuildMemberCount { get; } = int.Max(0, guild.MemberCount);

    /// <summary>
    /// DayMs is a double, so parts of days are kept: 129,600,000 ms gives 1.5. Activity later than
    /// the searcher's time counts as 0 days.
    /// </summary>
    public double ElapsedDaysSinceLastGuildActivity { get; } = double.Max(0, (searcher.Time - guild.LastActivityTimestamp) / DayMs);

    public bool GuildIsOpen { get; } = guild.IsOpen;

    /// <summary>
    /// Eight values in a fixed order, with flags as 1 or 0. The invariant culture keeps decimal
    /// commas from being mixed up with the separators.
    /// </summary>
    public override string ToString() => FormattableString.Invariant($"{DistanceFromSearcherToGuild},{(SearcherLanguageMatchesGuildLanguage ? 1 : 0)},")
        + FormattableString.Invariant($"{SearcherLevelToLowestGuildMemberLevelDelta},{SearcherLevelToMedianGuildMemberLevelDelta},")
        + FormattableString.Invariant($"{SearcherLevelToHighestGuildMemberLevelDelta},{GuildMemberCount},")
        + FormattableString.Invariant($"{ElapsedDaysSinceLastGuildActivity},{(GuildIsOpen ? 1 : 0)}");
}
