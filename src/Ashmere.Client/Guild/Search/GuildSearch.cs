/*
 * Asks the backend for guilds, one query at a time, in a frame routine. Run starts it, and
 * IsRunning stays true until the routine ends or Stop is called. The guilds of each query go into
 * a bucket of their own, and UpdateResults then has to be called to merge and rank them into
 * Results.
 */
namespace Ashmere.GuildSearch;

using System.Globalization;

/// <summary>Runs the queries of one kind of search one after the other, until enough guilds are found.</summary>
internal sealed class GuildSearch(GuildSearchController controller)
{
    private readonly List<List<GuildDiscovery>> _resultBuckets = [];
    private FrameRoutine? _runningRoutine;

    /// <summary>Ranked. The next search of this kind fills it anew.</summary>
    public List<GuildDiscovery> Results { get; } = [];

    public bool IsRunning { get; private set; }

    public void Run(List<GuildDiscoveryQuery> queries, GuildSearchCriteria criteria, GuildSearcherInfo searcherInfo)
    {
        if (IsRunning)
            throw new InvalidOperationException("The search is running already.");
        // Set before the routine starts, because the routine clears it at its end; set afterwards,
        // it could stay true for a search that finished at once.
        IsRunning = true;
        _resultBuckets.Clear();
        _runningRoutine = controller.RoutineRunner.StartRoutine(RunQueries(queries, criteria, searcherInfo));
    }

    public void Stop()
    {
        if (!IsRunning)
            throw new InvalidOperationException("The search isn't running.");
        _runningRoutine?.Stop();
        IsRunning = false;
    }

    /// <summary>
    /// Ranks for the searcher given here, who may have moved on since the queries ran. The buckets
    /// stay as they are, so it can be repeated without asking the backend again.
    /// </summary>
    public void UpdateResults(GuildSearcherInfo searcherInfo, int resultCapacity)
    {
        Results.Clear();
        Results.AddRange(_resultBuckets.SelectMany(bucket => bucket));
        controller.ResultSorter.Sort(controller.GedValues, searcherInfo, Results, resultCapacity);
    }

    private IEnumerator RunQueries(List<GuildDiscoveryQuery> queries, GuildSearchCriteria criteria, GuildSearcherInfo searcher)
    {
        var found = 0;
        // TakeWhile tests each query just before its turn, with the count found so far. With
        // thresholds of 10 and 30, a first query that finds 12 is followed by the second; one that
        // finds 30 isn't.
        foreach (var query in queries.TakeWhile(query => found < query.ResultsMinimumCountToNotExecute))
        {
            GuildDiscovery[]? answer = null;
            controller.Pipeline.Discover<GuildDiscovery>(
                query.QueryName,
                [
                    ToText(controller.GedValues.MemberCap),
                    ToText(long.Max(0, searcher.Time - long.Max(0, query.GuildActivityLifespan))),
                    searcher.Location.Longitude.ToString(CultureInfo.InvariantCulture),
                    searcher.Location.Latitude.ToString(CultureInfo.InvariantCulture),
                    ToText(query.GuildMaximumDistance * 1000L),
                    criteria.Name,
                    criteria.Tag,
                ],
                guilds => answer = guilds ?? []);
            // Null means that the answer is still awaited. The callback turns a null answer into
            // an empty array, as this loop would otherwise never end.
            while (answer == null)
                yield return null;

            // Guilds that an earlier query found are dropped, so they neither show twice nor count
            // twice towards the next threshold.
            List<GuildDiscovery> bucket =
            [
                .. answer.Where(guild => !guild.Excluded && !searcher.Bans.Contains(guild.GuildId)
                    && !_resultBuckets.Exists(earlier => earlier.Exists(known => known.GuildId == guild.GuildId))),
            ];
            _resultBuckets.Add(bucket);
            found += bucket.Count;
        }

        IsRunning = false;
    }

    private static string ToText(long value) => value.ToString(CultureInfo.InvariantCulture);
}
