namespace Ashmere.Model.Map;

/// <summary>One window of a day in which one video is rewarded.</summary>
public sealed class AdAvailabilityItem
{
    public int AvailabilityHourInLocalTime { get; set; }

    public string? GachaId { get; set; }
}
