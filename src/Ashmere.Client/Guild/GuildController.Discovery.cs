/*
 * Looks up guilds for screens and hands the results to callbacks. The Discover methods pass a
 * query type and criteria to the search controller. The Co routines build positional text
 * parameters from rows of the game data, send them through Discover to the pipeline and wait frame
 * by frame for the answers. Lookups by id go through the _guildInfos cache and ask the backend
 * only for what is missing. The pipeline's callbacks fill local variables that the waiting
 * routines poll.
 */
namespace Ashmere.Client.Services;

using System.Globalization;
using Ashmere.GuildSearch;
using Ashmere.Model.Analytics;
using DiscoveryRules = Ashmere.Model.Content.GuildDiscovery;

/// <summary>
/// Finds guilds. <see cref="GameFeature.GuildDiscoveryQuery"/> tells screens which of two ways to take: the ranked search, or
/// the older frame routines, which run the rows of the game data themselves.
/// </summary>
public sealed partial class GuildController
{
    private readonly GuildSearchController _searchController;

    /// <summary>By guild. The own one is asked for again after each change.</summary>
    private readonly Dictionary<Guid, GuildDiscovery> _guildInfos = [];

    public IEnumerator DiscoverSingleGuild(Action<GuildDiscovery?> callback) => DiscoverSingleGuild("Single", callback);

    public IEnumerator DiscoverSingleGuildSuggested(Action<GuildDiscovery?> callback) => DiscoverSingleGuild("SingleSuggested", callback);

    public IEnumerator DiscoverSingleGuildForced(Action<GuildDiscovery?> callback) => DiscoverSingleGuild("SingleForced", callback);

    /// <summary>
    /// The shorter overloads differ only in the query type they name. No text narrows this search;
    /// the searcher's own data is all it has to go by.
    /// </summary>
    public IEnumerator DiscoverSingleGuild(string queryType, Action<GuildDiscovery?> callback) =>
        _searchController.Search(queryType, GuildSearchCriteria.None, CreateSearcherInfo(), callback);

    public IEnumerator DiscoverMultipleGuilds(Action<List<GuildDiscovery>, bool> callback) => DiscoverMultipleGuilds("Multiple", callback);

    public IEnumerator DiscoverMultipleGuilds(string queryType, Action<List<GuildDiscovery>, bool> callback) =>
        _searchController.Search(queryType, GuildSearchCriteria.None, CreateSearcherInfo(), callback);

    public IEnumerator DiscoverMultipleGuildsByName(string name, Action<List<GuildDiscovery>, bool> callback) =>
        DiscoverMultipleGuildsByName("MultipleByName", name, callback);

    public IEnumerator DiscoverMultipleGuildsByName(string queryType, string name, Action<List<GuildDiscovery>, bool> callback) =>
        _searchController.Search(queryType, GuildSearchCriteria.UsingName(name), CreateSearcherInfo(), callback);

    public IEnumerator DiscoverMultipleGuildsByNameAndTag(string name, string tag, Action<List<GuildDiscovery>, bool> callback) =>
        DiscoverMultipleGuildsByNameAndTag("MultipleByNameAndTag", name, tag, callback);

    public IEnumerator DiscoverMultipleGuildsByNameAndTag(string queryType, string name, string tag, Action<List<GuildDiscovery>, bool> callback) =>
        _searchController.Search(queryType, GuildSearchCriteria.UsingNameAndTag(name, tag), CreateSearcherInfo(), callback);

    /// <summary>Reports the list as it grows; the flag tells that it is complete.</summary>
    public IEnumerator CoDefaultGuildDiscovery(Action<List<GuildDiscovery>, bool> resultsCallback)
    {
        // The callback gets this same list each time, and it goes on growing between reports. A
        // caller that needs a fixed state has to copy it.
        List<GuildDiscovery> results = [];
        DiscoveryRules? tail = null;
        // Counts the answers still awaited: raised before each request and lowered in its
        // callback. The waits below last until it is back at zero.
        var running = 0;
        string[] asked = [.. Player.GuildJoinRequests.Keys.Select(id => id.ToString())];
        if (asked.Length > 0)
        {
            running++;
            s_log.Debug(() => $"Discovering guilds with pending requests: {string.Join(',', asked)}");
            Pipeline.GetDiscoverable<GuildDiscovery>(asked, found =>
            {
                // Guilds the player has already asked to join are taken as they come, without the
                // limit or the Excluded check of the buckets.
                results.AddRange(found);
                running--;
            });
        }

        // The requests for these rows are all sent without waiting for one another, so the order
        // of the results follows the answers and not the rows.
        foreach (var row in Ged.Instance.GuildDiscovery ?? [])
        {
            switch (row.DiscoveryType)
            {
                case "GetDefaultBucket":
                    s_log.Debug(() => $"Default search {row.Id}: MinMembers: {row.MinMembers}, MaxMembers: {row.MaxMembers}, IsOpen: {row.IsOpen}, DistanceLimit: "
                        + $"{row.DistanceLimit}km");
                    running++;
                    Discover(row.DiscoveryType, [ToText(row.MinMembers), ToText(row.MaxMembers), ToText(row.IsOpen), .. PlaceAndDistance(row)], found =>
                    {
                        AddDiscoveryResults(row.Id, results, found, row.ResultLimit);
                        running--;
                    });
                    break;
                case "GetDefaultBucketTail":
                    s_log.Debug(() => $"Default final search {row.Id}: MinMembers: {row.MinMembers}, MaxMembers: {row.MaxMembers}, DistanceLimit: {row.DistanceLimit}km");
                    // Held back until the other answers are in, because only then is it known how
                    // many places are left. If several rows have this type, the last one counts.
                    tail = row;
                    break;
                case null or "":
                    break;
                default:
                    s_log.Error(() => $"Unsupported search {row.Id} with type {row.DiscoveryType}");
                    break;
            }
        }

        s_log.Trace(() => "Waiting for guild discovery...");
        // Looks twice a second and reports only when the count has changed: counts of 0, 5, 5 and
        // 8 give two reports, with 5 and with 8. With nothing requested the loop is skipped.
        for (var reported = 0; running > 0;)
        {
            yield return Wait.Seconds(0.5);
            if (reported == results.Count)
                continue;
            reported = results.Count;
            resultsCallback(results, false);
        }

        // The tail only fills up the list. With a limit of 30 and 22 found it adds at most 8; with
        // 30 or more it isn't asked at all.
        if (tail != null && results.Count < tail.ResultLimit)
        {
            running++;
            Discover(tail.DiscoveryType, [ToText(tail.MinMembers), ToText(tail.MaxMembers), .. PlaceAndDistance(tail)], found =>
            {
                AddDiscoveryResults(tail.Id, results, found, tail.ResultLimit - results.Count);
                running--;
            });
            while (running > 0)
                yield return null;
        }

        // Comes once at the end, even if the list is empty or unchanged, since callers learn from
        // the flag that the search is over.
        resultsCallback(results, true);
    }

    public IEnumerator CoDiscoverGuildsByName(Action<List<GuildDiscovery>, bool> resultsCallback, string name) =>
        CoDiscoverByText("GetByName", [name], resultsCallback);

    public IEnumerator CoDiscoverGuildsByNameAndTag(Action<List<GuildDiscovery>, bool> resultsCallback, string name, string tag) =>
        CoDiscoverByText("GetByNameAndTag", [name, tag], resultsCallback);

    /// <summary>One guild, by a row of the game data.</summary>
    public IEnumerator CoGedDefinedSingleGuildDiscovery(Action<GuildDiscovery?> resultCallback, string analyticsContext, string guildDiscoveryId) =>
        CoDiscoverSingle(resultCallback, analyticsContext, guildDiscoveryId, isSuggestion: false);

    /// <summary>
    /// The same text names the row with the rules here and the query in CoDiscoverSingle.
    /// </summary>
    public IEnumerator CoSingleGuildDiscovery(Action<GuildDiscovery?> resultCallback, string analyticsContext) =>
        CoDiscoverSingle(resultCallback, analyticsContext, "SingleGuildSuggestion", isSuggestion: true);

    public GuildDiscovery? GetCachedGuildInfoById(Guid guildId) => _guildInfos.GetValueOrDefault(guildId);

    /// <summary>In the order of the ids, each with whether it was found.</summary>
    public void GetGuildInfosById(IList<Guid> guildIds, Action<GuildDiscovery?[], bool[]>? resultsCallback)
    {
        string[] unknown = [.. guildIds.Where(id => !_guildInfos.ContainsKey(id)).Select(id => id.ToString())];
        // When all are known, the callback runs before this method returns; otherwise it runs when
        // the backend has answered. Callers have to cope with both.
        if (unknown.Length == 0)
        {
            Answer();
            return;
        }

        Pipeline.GetDiscoverable<GuildDiscovery>(unknown, found =>
        {
            // Ids the backend doesn't return are not remembered as missing, so the next call asks
            // for them again.
            foreach (var guild in found)
                _guildInfos[guild.GuildId] = guild;
            Answer();
        });

        void Answer()
        {
            // Built from the requested ids and not from the answer, so order and repeats are kept.
            // For A and B with only B found, it gives null and B, with false and true.
            GuildDiscovery?[] guilds = [.. guildIds.Select(GetCachedGuildInfoById)];
            resultsCallback?.Invoke(guilds, [.. guilds.Select(guild => guild != null)]);
        }
    }

    public void GetGuildInfoById(Guid guildId, Action<GuildDiscovery?, bool> resultsCallback) =>
        GetGuildInfosById([guildId], (guilds, found) => resultsCallback(guilds[0], found[0]));

    /// <summary>
    /// Parameters are written in the invariant culture, so that the player's language can't change
    /// how numbers look to the backend.
    /// </summary>
    private static string ToText(int value) => value.ToString(CultureInfo.InvariantCulture);

    private static string ToText(long value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Written out because bool.ToString would give a capital first letter.
    /// </summary>
    private static string ToText(bool value) => value ? "true" : "false";

    /// <summary>
    /// The limit counts guilds that are added, not those skipped as excluded or already listed.
    /// With a limit of 2 and a known guild followed by A, B and C, it adds A and B.
    /// </summary>
    private static void AddDiscoveryResults(string bucketId, List<GuildDiscovery> resultsOut, GuildDiscovery[] resultsIn, int limit)
    {
        s_log.Info(() => $"Bucket {bucketId} found {resultsIn.Length} guilds..");
        foreach (var guild in resultsIn)
        {
            if (limit <= 0)
                return;
            if (guild.Excluded || resultsOut.Exists(known => known.GuildId == guild.GuildId))
                continue;
            resultsOut.Add(guild);
            limit--;
        }
    }

    /// <summary>
    /// Made anew for each search, so that place, language and time are those of the moment.
    /// </summary>
    private GuildSearcherInfo CreateSearcherInfo() => new(Player, _playerLocation, Localization.Instance.CurrentLanguage, Pipeline.Time);

    /// <summary>
    /// Longitude comes before latitude, and the order matters because parameters are matched by
    /// position. The distance goes from kilometres to metres: 50 becomes 50000. Multiplying as long
    /// keeps large limits from overflowing.
    /// </summary>
    private string[] PlaceAndDistance(DiscoveryRules rules) =>
    [
        _playerLocation.Longitude.ToString(CultureInfo.InvariantCulture),
        _playerLocation.Latitude.ToString(CultureInfo.InvariantCulture),
        ToText(rules.DistanceLimit * 1000L),
    ];

    /// <summary>
    /// With filtering on, the query's name gets a suffix, as in GetByNameWithFiltering, while the
    /// parameters stay the same. Each query used here therefore needs both forms in the backend.
    /// </summary>
    private void Discover(string query, string[] parameters, Action<GuildDiscovery[]> callback) =>
        Pipeline.Discover(IsEnabled(GameFeature.ProfanityFiltering) ? $"{query}WithFiltering" : query, parameters, callback);

    private IEnumerator CoDiscoverByText(string query, string[] parameters, Action<List<GuildDiscovery>, bool> resultsCallback)
    {
        // Null means that no answer has come; an empty list means that nothing was found and ends
        // the wait.
        List<GuildDiscovery>? results = null;
        // The limit is the number found, so nothing is cut off, but excluded guilds and duplicates
        // still drop out.
        Discover(query, parameters, found => AddDiscoveryResults("1", results = [], found, found.Length));
        while (results == null)
            yield return null;
        resultsCallback(results, true);
    }

    private IEnumerator CoDiscoverSingle(Action<GuildDiscovery?> resultCallback, string analyticsContext, string guildDiscoveryId, bool isSuggestion)
    {
        // Without the row there is nothing to ask for. The wait of one frame keeps the callback
        // from running in the routine's first step, as with a real search.
        if (Ged.Instance.Find<DiscoveryRules>(guildDiscoveryId) is not { } rules)
        {
            s_log.Debug(() => $"Could not find guild discovery rules for {guildDiscoveryId}");
            yield return null;
            resultCallback(null);
            yield break;
        }

        s_log.Debug(() => $"Single best guild search {rules.Id}: MinMembers: {rules.MinMembers}, MaxMembers: {rules.MaxMembers}, IsOpen: {rules.IsOpen}, "
            + $"DistanceLimit: {rules.DistanceLimit}km"
            + (isSuggestion ? "" : $", MinTier: {rules.MinTier}, MaxTier: {rules.MaxTier}"));
        // The last value is the time before which a guild counts as inactive, worked out from now:
        // at 1000 with a threshold of 300 it is 700.
        string[] parameters =
        [
            ToText(rules.MinMembers), ToText(rules.MaxMembers), ToText(rules.IsOpen), .. PlaceAndDistance(rules),
            ToText(long.Abs(Pipeline.Time - rules.ActivityThreshold)),
        ];
        // Paired with the parameters by position. A change to one list needs the same change in
        // the other, or the analytics put values under wrong names.
        string[] names = ["MinMembers", "MaxMembers", "IsOpen", "CurrentLongitude", "CurrentLatitude", "DistanceLimit", "ActivityThreshold"];
        Dictionary<string, string> request = new() { ["GuildDiscovery_Request_Context"] = analyticsContext };
        foreach (var (name, value) in names.Zip(parameters))
            request[$"GuildDiscovery_Request_{name}"] = value;
        Pipeline.ExecuteCommand(new UniversalAnalyticsCommand("GuildDiscovery_Request", request));

        GuildDiscovery[]? found = null;
        // A suggestion has its own query, which takes no tiers: it gets eight parameters, the
        // other ten. The order has to match what the query expects.
        Discover(
            isSuggestion ? "SingleGuildSuggestion" : rules.DiscoveryType,
            isSuggestion ? [.. parameters, "false"] : [.. parameters, ToText(rules.MinTier), ToText(rules.MaxTier), "false"],
            answer => found = answer);
        s_log.Trace(() => "Waiting for guild discovery...");
        // An empty array ends the wait as well; only null means that the answer is still to come.
        while (found == null)
            yield return null;

        // Any of the guilds returned may be picked, so that players with the same rules aren't all
        // sent to the first. The check for an empty array comes first, since there would be no
        // element to take.
        var guild = found.Length == 0 ? null : found[Random.Shared.Next(found.Length)];
        // Reported before the callback and also without a guild, so each request that was answered
        // has its result in the analytics.
        Pipeline.ExecuteCommand(new UniversalAnalyticsCommand("GuildDiscovery_Result", guild == null ? null : Describe(guild, analyticsContext)));
        resultCallback(guild);
    }

    /// <summary>
    /// Texts that are null become empty. Coordinates are sent as whole numbers, scaled by a hundred
    /// million and cut off after that: 12.5 degrees becomes 1250000000.
    /// </summary>
    private static Dictionary<string, string> Describe(GuildDiscovery guild, string analyticsContext)
    {
        var place = new GeoCoordinates(guild.Location);
        return new()
        {
            ["GuildDiscovery_Result_Context"] = analyticsContext,
            ["GuildDiscovery_Name"] = guild.Name ?? "",
            ["GuildDiscovery_Description"] = guild.Description ?? "",
            ["GuildDiscovery_Tag"] = guild.Tag ?? "",
            ["GuildDiscovery_SearchSimplifiedName"] = guild.SearchSimplifiedName ?? "",
            ["GuildDiscovery_GuildId"] = guild.GuildId.ToString(),
            ["GuildDiscovery_LastActivityTimestamp"] = ToText(guild.LastActivityTimestamp),
            ["GuildDiscovery_Location_Longitude"] = ToText((long)(place.Longitude * 100_000_000)),
            ["GuildDiscovery_Location_Latitude"] = ToText((long)(place.Latitude * 100_000_000)),
            ["GuildDiscovery_MemberCount"] = ToText(guild.MemberCount),
        };
    }
}
