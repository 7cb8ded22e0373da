namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes a bait into the region, in place of one that is long over.</summary>
public sealed class BuildBaitToRegionSharedCommand : SharedCommand
{
    public BaitModel Bait = null!;
    public long CurrentTime;

    /// <summary>How many milliseconds the baits of each item last.</summary>
    public OrderedDictionary<string, int> BaitDurations = [];

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<SharedRegionModel>(nameof(BuildBaitToRegionSharedCommand)) is not { } region)
            return;
        region.Baits ??= []; // Absent in old regions.
        foreach (var forgotten in Aside.FindForgotten(region.Baits, GetEnd, CurrentTime))
            region.Baits.Remove(forgotten);
        Bait.OwnerId = context.SenderId.ToString();
        Bait.Id = region.GetNextBaitId();
        region.Baits.Add(Bait);
    }

    /// <summary>Whoever began in time has an hour to end the fight.</summary>
    private long GetEnd(BaitModel bait) =>
        bait.BaitStartedTime + BaitDurations.GetValueOrDefault(bait.ItemId, int.MaxValue) + TimeSpan.MillisecondsPerHour;
}
