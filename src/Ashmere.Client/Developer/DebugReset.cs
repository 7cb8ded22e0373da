namespace Ashmere.Client.Services;

using Ashmere.States;
using Korvane.Sdk.Logging;

/// <summary>Forgets the player on this device, so that the next start begins with a new one.</summary>
public static class DebugReset
{
    private static readonly ILog s_log = LogManager.GetLogger(typeof(DebugReset).FullName!);
    private static bool s_clearPlayerDataRequested;

    public static void ClearPlayerData()
    {
        var world = World.Current;
        world.Use<SecureStore>().Delete(GlobalState.DeviceTokenKey);
        world.Use<Preferences>().Set(GlobalState.DebugTimeKey, "0");
        world.Use<Preferences>().Save();
        ClientStorageService.ClearClientStorage();
        if (BuildConfiguration.Active.OfflineMode)
        {
            ClientDiscoveryService.ClearAllPlayerDiscoverables();
            s_clearPlayerDataRequested = true;
        }

        s_log.Info(() => "Player cleared");
    }

    public static void ClearPlayerDataAndRestart()
    {
        ClearPlayerData();
        s_log.Info(() => "Restarting game..");
        StateManager.Instance.ApplyStateTransition("restartGame");
    }

    /// <summary>
    /// Clears once more after the session has ended: without a backend it saves its player on the way out.
    /// </summary>
    public static void CheckClearPlayerData()
    {
        if (!s_clearPlayerDataRequested)
            return;

        s_clearPlayerDataRequested = false;
        ClientStorageService.ClearClientStorage();
        ClientDiscoveryService.ClearAllPlayerDiscoverables();
    }
}
