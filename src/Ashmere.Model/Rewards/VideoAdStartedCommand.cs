namespace Ashmere.Model;

using Ashmere.Model.Map;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// The player starts to watch a rewarded video. The day has some windows by the player's own clock, and in each of them
/// one video is rewarded.
/// </summary>
public class VideoAdStartedCommand : ModelCommand
{
    private const int MaxTimeZone = 13;

    public ModelRef<PlayerModel> Player = null!;

    /// <summary>The device's whole hours from UTC.</summary>
    public int LocalTimeZoneDifference;

    public VideoAdStartedCommand() { }

    public VideoAdStartedCommand(PlayerModel player, int localTimeZoneDifference)
    {
        Player = new ModelRef<PlayerModel>(player);
        LocalTimeZoneDifference = localTimeZoneDifference;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        // The backend is told the clamped hours as well.
        LocalTimeZoneDifference = Math.Clamp(LocalTimeZoneDifference, -MaxTimeZone, MaxTimeZone);
        if (FindConfiguration(context, player) is not { } config)
            return;
        if (context.Time < player.VideoAdStartedTime)
            throw new InvalidOperationException("Video ads cannot be started in the past.");

        var window = CalculateCurrentVideoAvailability(
            config, context.Time, LocalTimeZoneDifference, out var current, out var next);
        if (player.VideoAdStartedTime < player.VideoAdFinishedTime && current < player.VideoAdStartedTime)
            throw NotYetAvailable(next - context.Time);
        player.VideoAdStartedTime = context.Time;
        player.VideoAdAvailabilityItem = window;
        player.VideoAdLocalTimezoneDifference = LocalTimeZoneDifference;
    }

    /// <summary>The present window, or null when the configuration has none.</summary>
    /// <param name="current">When it began.</param>
    /// <param name="next">When the next one begins.</param>
    public static AdAvailabilityItem? CalculateCurrentVideoAvailability(
        RewardedAdConfiguration config, long utcTimeMs, int localTimeZone, out long current, out long next)
    {
        if (config.NewAdsAvailableLocalHours is not { Count: > 0 })
            config.SetAvailabilityLocalHoursAndGachaIds();
        if (config.NewAdsAvailableLocalHours is not { Count: > 0 } windows)
        {
            current = next = long.MaxValue;
            return null;
        }

        var localTime = DateTimeOffset.FromUnixTimeMilliseconds(utcTimeMs).ToOffset(TimeSpan.FromHours(localTimeZone));
        var later = windows.FindIndex(window => window.AvailabilityHourInLocalTime > localTime.Hour);
        return GetAvailabilityItem(
            (later < 0 ? windows.Count : later) - 1, config, localTime, localTimeZone, out current, out next);
    }

    /// <param name="i">The window's place in the list; -1 for yesterday's last one.</param>
    public static AdAvailabilityItem GetAvailabilityItem(
        int i, RewardedAdConfiguration config, DateTimeOffset localTime, int localTimeZone, out long current, out long next)
    {
        var windows = config.NewAdsAvailableLocalHours!;
        var midnight = new DateTimeOffset(localTime.Date, TimeSpan.FromHours(localTimeZone));
        current = GetStart(i);
        next = GetStart(i + 1);
        return windows[(i + windows.Count) % windows.Count];

        long GetStart(int window)
        {
            var day = window < 0 ? -1 : window / windows.Count;
            var hour = windows[(window + windows.Count) % windows.Count].AvailabilityHourInLocalTime;
            return midnight.AddDays(day).AddHours(hour).ToUnixTimeMilliseconds();
        }
    }

    internal static RewardedAdConfiguration? FindConfiguration(ModelCommandContext context, PlayerModel player)
    {
        var config = Array.Find(
            context.ContentManager.GetContent<RewardedAdConfiguration[]>("RewardedAdConfiguration") ?? [],
            config => config.MinimumPlayerLevel <= player.Level);
        if (config == null)
            context.VexoContext.LoggingService.Error(
                () => "No Rewarded ad configurations available for the player. Video ads will be disabled.");
        return config;
    }

    internal static InvalidOperationException NotYetAvailable(long milliseconds) =>
        new($"Next video ad not yet available. Available after {milliseconds}ms..");
}
