namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>Counts how often rewards of one group were given lately; after some, lesser ones take their place.</summary>
public sealed class DiminishingReturnsModel
{
    public long LastResetTime;
    public OrderedDictionary<string, int> CollectedGachas = [];

    public DiminishingReturnsModel() { }

    public DiminishingReturnsModel(long time) => Reset(time);

    public DiminishingReturnsModel(DiminishingReturnsModel other)
    {
        LastResetTime = other.LastResetTime;
        CollectedGachas = new OrderedDictionary<string, int>(other.CollectedGachas);
    }

    public void Reset(long time)
    {
        LastResetTime = time;
        CollectedGachas = [];
    }

    /// <summary>Starts a new period when the last one is over.</summary>
    public void Refresh(long time, Ged ged)
    {
        if (LastResetTime + ged.GetConfig<int>("DiminishingReturnsTimePeriod") * TimeSpan.MillisecondsPerHour <= time)
            Reset(time);
    }

    public void AddGacha(string group, long time, Ged ged)
    {
        Refresh(time, ged);
        CollectedGachas[group] = CollectedGachas.GetValueOrDefault(group) + 1;
    }

    public bool CanCollectGacha(string name, int level, Ged ged)
    {
        var gacha = ged.FindGacha(name, level)
            ?? throw new Exception($"Gacha {name} level {level} not found");
        return gacha.GachaCollectCount == 0
            || CollectedGachas.GetValueOrDefault(gacha.DiminishGroup ?? "") < gacha.GachaCollectCount;
    }
}
