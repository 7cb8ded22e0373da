/*
 * Answers guild searches from a history per search type, which decides whether an earlier search
 * will do or the queries must run again. Search is a frame routine: it waits until the chosen
 * GuildSearch is done, has it rank its guilds, and hands them to the callback. The overload for a
 * single guild passes on the first of them. The log methods write out how each guild scored.
 */
namespace Ashmere.GuildSearch;

using Korvane.Sdk.Logging;

/// <summary>Finds guilds that suit the player, the best one first. The game data say how, for each kind of search.</summary>
public sealed class GuildSearchController(CommandPipeline pipeline, Ged ged, ILog log, GameFeatureManager features, SceneComponent routineRunner)
{
    /// <summary>
    /// Entries are made at the first search of a type and stay as long as the controller.
    /// </summary>
    private readonly Dictionary<string, GuildSearchHistory> _histories = [];

    public CommandPipeline Pipeline { get; } = pipeline;

    public Ged Ged { get; } = ged;

    public SceneComponent RoutineRunner { get; } = routineRunner;

    public GuildSearchGedValues GedValues { get; } = new(ged, features);

    public GuildSearchResultSorter ResultSorter { get; } = new();

    /// <summary>A frame routine for the caller to run. Null when nothing was found.</summary>
    public IEnumerator Search(string type, GuildSearchCriteria criteria, GuildSearcherInfo searcherInfo, Action<GuildDiscovery?>? callback) =>
        Search(type, criteria, searcherInfo, callback == null ? null : (results, _) => callback(results.FirstOrDefault()));

    /// <inheritdoc cref="Search(string, GuildSearchCriteria, GuildSearcherInfo, Action{GuildDiscovery})"/>
    public IEnumerator Search(string type, GuildSearchCriteria criteria, GuildSearcherInfo searcherInfo, Action<List<GuildDiscovery>, bool>? callback)
    {
        // Without a callback nothing is searched. As the method is an iterator, this too is
        // decided when the routine is first advanced, not when Search is called.
        if (callback == null)
            yield break;
        if (!_histories.TryGetValue(type, out var history))
            _histories.Add(type, history = new GuildSearchHistory(this, type));

        // Callers with equal criteria may get the same GuildSearch, even one under way, and then
        // wait for it together.
        var search = history.RunIfNeeded(criteria, searcherInfo);
        while (search.IsRunning)
            yield return null;
        // Done for reused searches as well, so that the order fits the player's present situation
        // and not the one at the time of the queries.
        search.UpdateResults(searcherInfo, history.ResultCapacity);
        // This is the search's own list, which is cleared and filled again at the next use. A
        // callback that keeps the guilds for longer must copy them.
        callback(search.Results, true);
    }

    public void LogResult(GuildSearcherInfo searcherInfo, GuildDiscovery? result)
    {
        // Without a result the list is empty, so just the player's line is written before the
        // message below.
        LogResults(searcherInfo, result == null ? [] : [result]);
        if (result == null)
            log.Info(() => "No guilds were found.");
    }

    public void LogResults(GuildSearcherInfo searcherInfo, List<GuildDiscovery> results)
    {
        var place = searcherInfo.Location;
        log.Info(() => $"DiscoverGuilds: Player level {searcherInfo.Level} / Player location {place.Latitude} N {place.Longitude} W");
        foreach ((var index, var guild) in results.Index())
        {
            var home = new GeoCoordinates(guild.Location);
            // The scores are computed anew for the searcher given here. They match the ranking
            // when that is the same searcher the search was made for.
            log.Info(() => $"DiscoverGuilds: Index {index} / Guid {guild.GuildId} / Global score {guild.DiscoverableValue} / "
                + $"Personalized score {ResultSorter.ComputePersonalizedScore(GedValues, searcherInfo, guild)} / "
                + $"Final score {ResultSorter.ComputeTotalScore(GedValues, searcherInfo, guild)} / G-N values {new GuildSearchResultFindings(searcherInfo, guild)} / "
                + $"Minimum member level {guild.LowestMemberLevel} / Median member level {guild.MedianMemberLevel} / "
                + $"Maximum member level {guild.HighestMemberLevel} / Location {home.Latitude} N {home.Longitude} W");
        }
    }
}
