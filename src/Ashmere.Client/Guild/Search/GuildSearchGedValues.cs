namespace Ashmere.GuildSearch;

using Korvane.Sdk.Math;

/// <summary>What the game data says about searching. The weights carry their own signs.</summary>
public sealed class GuildSearchGedValues(Ged ged, GameFeatureManager features)
{
    public CachingValues Caching { get; } = new(
        features.IsEnabled(GameFeature.GuildSearchCaching, tutorialOverrides: true),
        long.Max(0, ged.GetConfig<long>("Guild.Search.Caching.Lifespan")),
        FixedPoint.Max(0, ged.GetConfig<FixedPoint>("Guild.Search.Caching.MaximumLocationDelta")),
        ged.GetConfig<bool>("Guild.Search.Caching.IsLanguageSensitive"),
        ged.GetConfig<bool>("Guild.Search.Caching.IsBanSensitive"),
        int.Max(1, ged.GetConfig<int>("Guild.Search.Caching.CapacityPerQueryType")));

    public WeightValues Weights { get; } = new(
        GetWeight(ged, "Location"),
        GetWeight(ged, "Language"),
        GetWeight(ged, "MinimumMemberLevel"),
        GetWeight(ged, "MedianMemberLevel"),
        GetWeight(ged, "MaximumMemberLevel"),
        GetWeight(ged, "MemberCount"),
        GetWeight(ged, "DaysSinceLastUpdate"),
        GetWeight(ged, "Open"),
        GetWeight(ged, "Intrinsic"));

    public int MemberCap { get; } = ged.GetConfig<int>("Guild.MemberCap");

    private static double GetWeight(Ged ged, string what) => (double)ged.GetConfig<FixedPoint>($"Guild.DiscoverableValue.{what}Weight");

    /// <param name="IsEnabled">Whether searches are kept at all.</param>
    /// <param name="Lifespan">In milliseconds.</param>
    /// <param name="MaximumLocationDelta">In kilometres.</param>
    /// <param name="IsLanguageSensitive">Whether another language asks anew.</param>
    /// <param name="IsBanSensitive">Whether a new ban asks anew.</param>
    /// <param name="CapacityPerQueryType">How many searches of a kind are kept.</param>
    public sealed record CachingValues(
        bool IsEnabled, long Lifespan, FixedPoint MaximumLocationDelta, bool IsLanguageSensitive, bool IsBanSensitive, int CapacityPerQueryType);

    public sealed record WeightValues(
        double Location, double Language, double MinimumMemberLevel, double MedianMemberLevel, double MaximumMemberLevel, double MemberCount,
        double DaysSinceLastUpdate, double Open, double Intrinsic);
}
