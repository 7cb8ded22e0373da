namespace Ashmere.Model.Content;

// What a fair changes for its first days. A row named "Midsummer/Map.IsEventFireworksOn" then stands in for
// "Map.IsEventFireworksOn", each year anew; "LanternWeek/Stalls/Map.IsSnowfallOn" does so until the fair's stalls close.
public sealed partial class Ged
{
    private const long SeasonMs = 3 * TimeSpan.MillisecondsPerDay;

    /// <summary>To be called again whenever a season may have come or gone.</summary>
    public void ApplySeason(long time)
    {
        Apply<Configuration>(time);
        Apply<FeatureUnlocks>(time);
    }

    private void Apply<T>(long time) where T : class, IGedItem
    {
        var rows = _index[typeof(T)];
        foreach (var seasons in Where<T>(row => row.Id.Contains('/')).GroupBy(row => row.Id.Split('/')[^1]))
            rows[seasons.Key] = seasons.FirstOrDefault(row => IsInSeason(row.Id.Split('/'), time)) ?? Where<T>(row => row.Id == seasons.Key)[^1];
    }

    private bool IsInSeason(string[] name, long time) => Where<EventCalendar>(fair => fair.Id.StartsWith(name[0], StringComparison.Ordinal))
        .Exists(fair => fair.StartTime <= time && time < fair.StartTime + (name is [_, "Stalls", _] ? fair.ShopDuration * 1000 : SeasonMs));
}
