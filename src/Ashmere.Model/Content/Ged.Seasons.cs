namespace Ashmere.Model.Content;

// What a fair changes for its first days. A row named "Midsummer/Map.IsEventFireworksOn" then stands in for
// "Map.IsEventFireworksOn", each year anew.
public sealed partial class Ged
{
    private const long SeasonMs = 3 * TimeSpan.MillisecondsPerDay;

    /// <summary>To be called again whenever a season may have come or gone.</summary>
    public void ApplySeason(long time)
    {
        var fairs = Where<EventCalendar>(row => row.StartTime <= time && time < row.StartTime + SeasonMs);
        Apply<Configuration>(fairs);
        Apply<FeatureUnlocks>(fairs);
    }

    private void Apply<T>(List<EventCalendar> fairs) where T : class, IGedItem
    {
        var rows = _index[typeof(T)];
        foreach (var seasons in Where<T>(row => row.Id.Contains('/')).GroupBy(row => row.Id.Split('/')[1]))
        {
            var now = seasons.FirstOrDefault(row => fairs.Exists(fair => fair.Id.StartsWith(row.Id.Split('/')[0], StringComparison.Ordinal)));
            rows[seasons.Key] = now ?? Where<T>(row => row.Id == seasons.Key)[^1];
        }
    }
}
