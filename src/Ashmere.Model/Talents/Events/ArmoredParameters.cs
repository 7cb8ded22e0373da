namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>The last stand after the last companion's death.</summary>
public sealed class ArmoredParameters(long endTime, long delay, Ged ged)
{
    public Ged Ged { get; } = ged;

    public long Delay { get; } = delay;

    public long EndTime { get; set; } = endTime;
}
