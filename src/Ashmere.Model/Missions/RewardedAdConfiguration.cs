namespace Ashmere.Model.Map;

/// <summary>When rewarded videos are offered, and for what.</summary>
public sealed class RewardedAdConfiguration
{
    /// <summary>The windows of a day by the hour at which each begins, the earliest first.</summary>
    public List<AdAvailabilityItem>? NewAdsAvailableLocalHours { get; set; }

    public int MinimumPlayerLevel { get; set; }

    public string? AdsGameIdIOS { get; set; }

    public string? AdsGameIdAndroid { get; set; }

    public string? AdsZoneId { get; set; }

    public string? PopupSpriteId { get; set; }

    /// <summary>1 to 23; 0 leaves the pair out. So do the other three.</summary>
    public int AvailabilityHourInLocalTime1 { get; set; }

    public int AvailabilityHourInLocalTime2 { get; set; }

    public int AvailabilityHourInLocalTime3 { get; set; }

    public int AvailabilityHourInLocalTime4 { get; set; }

    public string? GachaId1 { get; set; }

    public string? GachaId2 { get; set; }

    public string? GachaId3 { get; set; }

    public string? GachaId4 { get; set; }

    /// <summary>Builds the list of windows from the four pairs.</summary>
    public void SetAvailabilityLocalHoursAndGachaIds()
    {
        NewAdsAvailableLocalHours = [];
        Add(AvailabilityHourInLocalTime1, GachaId1);
        Add(AvailabilityHourInLocalTime2, GachaId2);
        Add(AvailabilityHourInLocalTime3, GachaId3);
        Add(AvailabilityHourInLocalTime4, GachaId4);

        void Add(int hour, string? gachaId)
        {
            if (hour != 0 && !string.IsNullOrEmpty(gachaId))
                NewAdsAvailableLocalHours.Add(
                    new AdAvailabilityItem { AvailabilityHourInLocalTime = hour, GachaId = gachaId });
        }
    }
}
