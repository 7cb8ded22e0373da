/*
 * Remembers the searches of one type by their criteria, with the searcher's situation at their
 * last run. RunIfNeeded returns a remembered search while that situation isn't outdated, and
 * otherwise runs it again. The number kept is limited by the game data.
 */
namespace Ashmere.GuildSearch;

/// <summary>The latest searches of one kind, to be shown again while the player's situation is much the same.</summary>
internal sealed class GuildSearchHistory
{
    private readonly GuildSearchController _controller;
    private readonly List<GuildDiscoveryQuery> _queries;
    private readonly List<Activity> _activities = [];

    public GuildSearchHistory(GuildSearchController controller, string type)
    {
        _controller = controller;
        // GuildSearch runs the queries in this order and stops at the first whose threshold is
        // met, so they must ascend.
        _queries = [.. controller.Ged.GuildDiscoveryQuery!.Where(query => query.QueryType == type).OrderBy(query => query.ResultsMinimumCountToNotExecute)];
        // Max throws on an empty sequence, so a type without queries in the game data fails here.
        ResultCapacity = _queries.Max(query => query.ResultCapacity);
    }

    public int ResultCapacity { get; }

    /// <summary>The search with these criteria, under way or finished.</summary>
    public GuildSearch RunIfNeeded(GuildSearchCriteria criteria, GuildSearcherInfo searcherInfo)
    {
        var activity = _activities.Find(known => known.Criteria == criteria);
        if (activity == null)
        {
            // Makes room by dropping the search whose last run is the oldest. The capacity is at
            // least 1, so there is one to drop.
            if (_activities.Count >= _controller.GedValues.Caching.CapacityPerQueryType)
                _activities.Remove(_activities.MinBy(known => known.SearcherInfo.Time)!);
            _activities.Add(activity = new Activity(criteria, new GuildSearch(_controller)));
        }

        // A new activity has no searcher yet and goes on to its first run.
        if (activity.SearcherInfo.IsAssigned && !activity.SearcherInfo.IsOutdated(searcherInfo, _controller.GedValues))
            return activity.Search;
        // Run throws while a search is running. Callers already waiting hold the same object, so
        // they go on to wait for the new run.
        if (activity.Search.IsRunning)
            activity.Search.Stop();
        activity.SearcherInfo = searcherInfo;
        activity.Search.Run(_queries, criteria, searcherInfo);
        return activity.Search;
    }

    private sealed class Activity(GuildSearchCriteria criteria, GuildSearch search)
    {
        public GuildSearchCriteria Criteria { get; } = criteria;

        public GuildSearch Search { get; } = search;

        /// <summary>Of the last run.</summary>
        public GuildSearcherInfo SearcherInfo { get; set; }
    }
}
