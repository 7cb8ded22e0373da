namespace Ashmere.Map;

using Ashmere.States;
using Korvane.Sdk.Core;
using Korvane.Sdk.DebugMenu;

/// <summary>What the debug menu offers while there is a map. The switches last until they are set again.</summary>
public sealed partial class MapController
{
    private static readonly Guid s_nobody = new("00000000-0000-0000-0000-000000000001");

    [DebugMenuInput(150, "Map/HUD Disable")]
    public void DisableMapHUD() => ShowMapHUD(false);

    [DebugMenuInput(150, "Map/HUD Enable")]
    public void EnableMapHUD() => ShowMapHUD(true);

    [DebugMenuInput(150, "Map/TimeOfDay/Night")]
    public void SetNight() => ForceTimeOfDay(0);

    [DebugMenuInput(150, "Map/TimeOfDay/DawnOrDusk")]
    public void SetDawnOrDusk() => ForceTimeOfDay(1);

    [DebugMenuInput(150, "Map/TimeOfDay/Day")]
    public void SetDay() => ForceTimeOfDay(2);

    [DebugMenuInput(290, "Fight Raiders")]
    public void TestHumanEnemies() => PopupManager.Instance.GetFromCache<MapHUD>()?.OnTestHumanEnemiesClicked();

    [DebugMenuInput(290, "Fight Prepared Raiders")]
    public void PlaytestHumanEnemies() => PopupManager.Instance.GetFromCache<MapHUD>()?.OnPlaytestClicked();

    /// <summary>Notes of each fight go to whoever is named.</summary>
    [DebugMenuInput(291, "Combat/Debug Info Enable")]
    public void EnableCombatInfoDump(string slackAlias)
    {
        World.Current.Use<Preferences>().Set("SlackAlias", slackAlias.Length > 0 ? slackAlias : "#ashmere-combatlog");
        Switch("CombatInfoDump", true);
    }

    [DebugMenuInput(291, "Combat/Debug Info Disable")]
    public void DisableCombatInfoDump() => Switch("CombatInfoDump", false);

    [DebugMenuInput(500, "Recording/Toggle CombatHUD On")]
    public void ToggleCombatHUDOn() => Switch("CombatHUDEnabled", true);

    [DebugMenuInput(500, "Recording/Toggle CombatHUD Off")]
    public void ToggleCombatHUDOff() => Switch("CombatHUDEnabled", false);

    [DebugMenuInput(500, "Recording/Toggle AR Button On")]
    public void ToggleARButtonOn() => Switch("ARButtonEnabled", true);

    [DebugMenuInput(500, "Recording/Toggle AR Button Off")]
    public void ToggleARButtonOff() => Switch("ARButtonEnabled", false);

    [DebugMenuInput(500, "Recording/Toggle FPS Avatar On")]
    public void ToggleFPSAvatarOn() => Switch("CombatFPSAvatarEnabled", true);

    [DebugMenuInput(500, "Recording/Toggle FPS Avatar Off")]
    public void ToggleFPSAvatarOff() => Switch("CombatFPSAvatarEnabled", false);

    [DebugMenuInput(500, "Recording/Toggle Muzzle Flash On")]
    public void ToggleMuzzleFlashOn() => Switch("CombatMuzzleFlashEnabled", true);

    [DebugMenuInput(500, "Recording/Toggle Muzzle Flash Off")]
    public void ToggleMuzzleFlashOff() => Switch("CombatMuzzleFlashEnabled", false);

    [DebugMenuInput(500, "Recording/Toggle Bullet Casings On")]
    public void ToogleBulletCasingsOn() => Switch("CombatBulletCasingsEnabled", true);

    [DebugMenuInput(500, "Recording/Toggle Bullet Casings Off")]
    public void ToogleBulletCasingsOff() => Switch("CombatBulletCasingsEnabled", false);

    [DebugMenuInput(900, "Toggles/Toggle HUD Debug")]
    public void ToggleHUDDebug() => PopupManager.Instance.GetFromCache<MapHUD>()?.ToggleDebugInfo(Pipeline);

    /// <summary>The same two fights as buttons over the map.</summary>
    [DebugMenuInput(900, "Toggles/Toggle Raider Buttons")]
    public void ToggleHumanEnemiesTest() => PopupManager.Instance.GetFromCache<MapHUD>()?.ToggleHumanEnemiesTest();

    /// <summary>As if the player had followed an invitation to a guild, which nobody founded.</summary>
    [DebugMenuInput(997, "Misc/Deep Link Test")]
    public void DeepLinkTest()
    {
        if (FrameRoutineRunner.Instance.Owner.Get<DeepLinkDispatcher>() is { } dispatcher)
            dispatcher.OnDeepLink($"ashmere://guild/invite/{s_nobody}/{s_nobody}");
        else
            s_log.Warn(() => "DeepLinkDispatcher not found");
    }

    [DebugMenuInput(997, "Misc/Show ContentLoader Popup")]
    public void ShowContentLoaderPopup() => PopupManager.Instance.Open<ContentLoaderPopup>();

    private static void ShowMapHUD(bool visible)
    {
        PopupManager.Instance.GetFromCache<MapHUD>()?.Owner.Active = visible;
        Switch("MapHUDEnabled", visible);
    }

    private static void ForceTimeOfDay(int timeOfDay) => World.Current.Find<MapTimeOfDayView>()?.ForceTimeOfDay(timeOfDay);

    private static void Switch(string preference, bool on) => World.Current.Use<Preferences>().Set(preference, on ? 1 : 0);
}
