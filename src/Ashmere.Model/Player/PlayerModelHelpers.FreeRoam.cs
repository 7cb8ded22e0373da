namespace Ashmere.Model;


// Free roam: first the avatar may move, then the player may still play where it stands. A pause stops the clock.
public static partial class PlayerModelHelpers
{
    public static bool IsFreeRoamPausedDuringMovement(this PlayerModel player) =>
        player.IsFreeRoamPauseValid() && player.FreeRoamPauseStartedTimestamp <= player.FreeRoamEndedTimestamp;

    public static bool IsFreeRoamPausedDuringExtension(this PlayerModel player) =>
        player.IsFreeRoamPauseValid() && player.FreeRoamPauseStartedTimestamp >= player.FreeRoamEndedTimestamp;

    public static bool IsFreeRoamPauseValid(this PlayerModel player) =>
        player.IsFreeRoamPaused
        && player.FreeRoamStartedTimestamp <= player.FreeRoamPauseStartedTimestamp
        && player.FreeRoamPauseStartedTimestamp <= player.FreeRoamExtendedTimeEndTimestamp;

    public static bool IsFreeRoamMovementAllowed(this PlayerModel player, long now) =>
        (player.FreeRoamStartedTimestamp <= now && now <= player.FreeRoamEndedTimestamp)
        || player.IsFreeRoamPausedDuringMovement();

    public static bool IsFreeRoamExtensionActive(this PlayerModel player, long now) =>
        (player.FreeRoamEndedTimestamp <= now && now <= player.FreeRoamExtendedTimeEndTimestamp)
        || player.IsFreeRoamPausedDuringExtension();

    public static bool IsFreeRoamTimeValid(this PlayerModel player, long now) =>
        (player.FreeRoamStartedTimestamp <= now && now <= player.FreeRoamExtendedTimeEndTimestamp)
        || player.IsFreeRoamPauseValid();

    /// <summary>
    /// Whether the avatar may move again for the last fuel, because a wrong clock ended it. Whoever goes home while it may move
    /// ends the time to stay with it.
    /// </summary>
    public static bool HasFreeRoamLeft(this PlayerModel player, long now) =>
        player.IsFreeRoamMovementAllowed(now) && player.FreeRoamEndedTimestamp < player.FreeRoamExtendedTimeEndTimestamp;

    public static long GetFreeRoamMovementTotalTime(this PlayerModel player) =>
        player.FreeRoamEndedTimestamp - player.FreeRoamStartedTimestamp;

    public static long GetFreeRoamGraceTimeTotalTime(this PlayerModel player) =>
        player.FreeRoamExtendedTimeEndTimestamp - player.FreeRoamEndedTimestamp;

    public static long GetFreeRoamMovementTimeLeft(this PlayerModel player, long now, bool ignorePause) =>
        Math.Max(0, player.FreeRoamEndedTimestamp
            - (!ignorePause && player.IsFreeRoamPausedDuringMovement() ? player.FreeRoamPauseStartedTimestamp : now));

    public static long GetFreeRoamGraceTimeLeft(this PlayerModel player, long now, bool ignorePause) =>
        Math.Max(0, player.FreeRoamExtendedTimeEndTimestamp
            - (!ignorePause && player.IsFreeRoamPausedDuringExtension() ? player.FreeRoamPauseStartedTimestamp : now));

    /// <param name="distanceLimit">Metres from the last reported place.</param>
    public static bool IsFreeRoamLocationUpdateRequired(
        this PlayerModel player, GeoCoordinates current, double distanceLimit) =>
        !current.IsZero()
        && current.DistanceTo(new GeoCoordinates((double)player.FreeRoamLastLongitude, (double)player.FreeRoamLastLatitude))
            >= distanceLimit;
}
