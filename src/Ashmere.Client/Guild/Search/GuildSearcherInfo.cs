namespace Ashmere.GuildSearch;

using Korvane.Sdk.Math;

/// <summary>Who searches, where and when.</summary>
public readonly struct GuildSearcherInfo(PlayerModel player, GeoCoordinates location, string? language, long time)
{
    public int Level { get; } = player.Level;

    /// <summary>The guilds that have banned the player.</summary>
    public Guid[] Bans { get; } = [.. player.BannedFromGuilds];

    public GeoCoordinates Location { get; } = location;

    public string? Language { get; } = language;

    public long Time { get; } = time;

    public bool IsAssigned => Time != 0;

    /// <summary>Whether what was found for this situation no longer serves the other one.</summary>
    public bool IsOutdated(GuildSearcherInfo other, GuildSearchGedValues gedValues)
    {
        var caching = gedValues.Caching;
        return !caching.IsEnabled
            || (caching.IsBanSensitive && Bans.Length != other.Bans.Length)
            || long.Abs(Time - other.Time) >= caching.Lifespan
            || (FixedPoint)Location.DistanceToKm(other.Location) >= caching.MaximumLocationDelta
            || (caching.IsLanguageSensitive && !GuildSearchHelper.DoLanguageCodesMatch(Language, other.Language));
    }

    public override string ToString() => FormattableString.Invariant(
        $"Player location {Location.Latitude} N {Location.Longitude} W / Player language {Language} / Timestamp {Time}");
}
