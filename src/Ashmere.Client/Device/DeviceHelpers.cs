/*
 * Gives static access to the player's stored settings and to facts about the device. Switches are
 * kept in Preferences as 1 or 0 and read through IsOn, which also decides what a switch never set
 * means. Sound settings have a second side, the mute state in AudioManager, which must be brought
 * in line with the stored value. Facts about the device come from KorvActivity and from the
 * Device, Screen and AugmentedReality services of the current world, so a world must exist before
 * most calls.
 */
namespace Ashmere.Client.Services;

using Ashmere.Model.Analytics;
using Korvane.Sdk.Audio;

/// <summary>The player's settings on this device, and what the device tells about itself.</summary>
public static class DeviceHelpers
{
    public const string ArWatermarkDebugDisabled = "ARWatermarkDebugDisabled";

    private const string MusicVolume = "MusicVolume";
    private const string GuildSuggestion = "GuildSuggestionShouldBeShown";

    /// <summary>
    /// Lives only as long as the process and is never stored, so the player's own choice in
    /// "MusicEnabled" survives a start with quiet music.
    /// </summary>
    private static bool s_isMusicAutoMuted;

    /// <summary>
    /// Looked up at each use, so the settings are those of the world that is current at that
    /// moment.
    /// </summary>
    private static Preferences Preferences => World.Current.Use<Preferences>();

    public static string GetLoadingScreenId() => Preferences.GetText("LoadingScreenId");

    public static string GetLoadingScreenUrl() => Preferences.GetText("LoadingScreenUrl");

    /// <summary>The picture for the next start; null for the game's own.</summary>
    public static void SetLoadingScreen(string? id, string? url)
    {
        // Null is stored as an empty text, which overwrites the picture chosen before.
        Preferences.Set("LoadingScreenId", id ?? "");
        Preferences.Set("LoadingScreenUrl", url ?? "");
    }

    /// <summary>
    /// The designers' default counts only until the player has chosen: a stored 0 stays off even if
    /// the config says true.
    /// </summary>
    public static bool IsGoreEnabled() => IsOn("GoreEnabled", Ged.Instance.GetConfig<bool>("Combat.Gore.IsEnabledDefault") ? 1 : 0);

    public static bool IsCombatHUDEnabled() => IsOn("CombatHUDEnabled");

    /// <summary>
    /// Off until it is switched on, unlike most switches here, because the 0 replaces IsOn's
    /// default of 1.
    /// </summary>
    public static bool IsMovementSliderEnabled() => IsOn("SliderEnabled", 0);

    public static bool IsARButtonEnabled() => IsOn("ARButtonEnabled");

    public static bool IsCombatFpsAvatarEnabled() => IsOn("CombatFPSAvatarEnabled");

    public static bool IsCombatMuzzleFlashEnabled() => IsOn("CombatMuzzleFlashEnabled");

    public static bool IsCombatBulletCasingsEnabled() => IsOn("CombatBulletCasingsEnabled");

    public static bool IsMapHUDEnabled() => IsOn("MapHUDEnabled");

    public static bool IsSFXEnabled() => IsOn("SFXEnabled");

    /// <summary>
    /// Only passes the stored setting on to the mixer. Whoever changes "SFXEnabled" must call this
    /// afterwards for the change to be heard.
    /// </summary>
    public static void ApplySFXEnabled() => AudioManager.SetMute("SfxVolume", !IsSFXEnabled());

    /// <summary>False also while the game keeps quiet because the player listens to something else.</summary>
    public static bool IsMusicEnabled() => !s_isMusicAutoMuted && IsOn("MusicEnabled");

    public static void SetMusicEnabled(bool enabled)
    {
        // Cleared first, since IsMusicEnabled would otherwise stay false after the player switches
        // music on. From here on his own choice counts, even if other music was playing at the
        // start.
        s_isMusicAutoMuted = false;
        Preferences.Set("MusicEnabled", enabled ? 1 : 0);
        AudioManager.SetMute(MusicVolume, !enabled);
    }

    /// <summary>Music that the player had on before the game started goes on alone.</summary>
    public static void HandleMusicAutoMute()
    {
        // Must be set before the next line, which reads it through IsMusicEnabled. With other
        // music playing and a stored 1, the flag makes that false and the game's music is muted;
        // without it the stored 1 leaves the music on.
        s_isMusicAutoMuted = KorvActivity.WasMusicPlayingBeforeStart();
        AudioManager.SetMute(MusicVolume, !IsMusicEnabled());
    }

    public static bool IsStreetNamesVisible() => IsOn("StreetNamesVisible");

    public static string GetSelectedLanguage() => Preferences.GetText("SelectedLanguage");

    public static void SetSelectedLanguage(string language) => Preferences.Set("SelectedLanguage", language);

    public static string CombatTimeOfDay() => Preferences.GetText("CombatTimeOfDay");

    public static bool ShouldGuildSuggestionBeShown() => IsOn(GuildSuggestion, 0);

    public static void EnableGuildSuggestion() => Preferences.Set(GuildSuggestion, 1);

    public static void DisableGuildSuggestion() => Preferences.Set(GuildSuggestion, 0);

    /// <summary>
    /// True also when nothing was ever stored, because IsOn takes a missing key as 1. The watermark
    /// counts as enabled only after SetARWatermarkDisabled(false) has stored a 0.
    /// </summary>
    public static bool IsARWatermarkDisabled() => IsOn(ArWatermarkDebugDisabled);

    public static void SetARWatermarkDisabled(bool disable) => Preferences.Set(ArWatermarkDebugDisabled, disable ? 1 : 0);

    public static bool IsARCheckedAndSupported() => IsOn("IsARCheckedAndSupported", 0);

    public static bool HideCrosshairInAR() => Ged.Instance.GetConfig<bool>("Combat.DisableCrosshairInAR");

    public static bool HideFPSAvatarInAR() => Ged.Instance.GetConfig<bool>("Combat.DisableFPSAvatarInAR");

    /// <summary>
    /// The callback runs before this returns. Support means no more than that a FloorFinder is set,
    /// so the answer can change when one is laid out later.
    /// </summary>
    public static void IsARSupported(Action<bool> callback) => callback(World.Current.Use<AugmentedReality>().FloorFinder != null);

    /// <summary>Where there is no camera to ask for, the callback never runs.</summary>
    public static bool IsCameraAllowed(CameraPermissionDelegate callback)
    {
        // The answer is given twice, first to the callback and then as the result, so a caller
        // should act on just one of them.
        var reality = World.Current.Use<AugmentedReality>();
        if (reality.FloorFinder == null)
            return false;
        callback(reality.AllowsCamera);
        return reality.AllowsCamera;
    }

    public static void OpenWarningPopup(string titleId, string messageId) => PopupManager.Instance.Open<WarningPopup>(popup =>
        popup.Initialize(Localization.Instance.GetText(titleId), Localization.Instance.GetText(messageId), true));

    public static string GetCountryCode() => KorvActivity.GetCountryCode();

    /// <summary>
    /// The network is asked about first, so Wi-Fi matters only when there is one. A device with a
    /// network but no Wi-Fi is reported as using carrier data.
    /// </summary>
    public static string GetInternetReachability() =>
        !World.Current.Use<Device>().HasNetwork ? "NotReachable" : IsOnWifi() ? "ReachableViaLocalAreaNetwork" : "ReachableViaCarrierDataNetwork";

    public static bool IsOnWifi() => KorvActivity.IsOnWifi();

    public static void SetDeeplinkReceiver(string objectName, string methodName) => KorvActivity.SetDeeplinkReceiver(objectName, methodName);

    /// <summary>In percent and one more, as the reports always had it: a full battery reads 101.</summary>
    public static int GetBatteryLevel() => (int)(World.Current.Use<Device>().Battery * 100) + 1;

    /// <summary>
    /// Takes a snapshot for the reports: battery, Wi-Fi and screen size are those of the moment of
    /// the call and don't follow later changes. The casts cut off fractions of a pixel.
    /// </summary>
    public static DeviceInfo GetDeviceInfo()
    {
        var device = World.Current.Use<Device>();
        var screen = World.Current.Use<Screen>().Size;
        return new DeviceInfo
        {
            CountryCode = GetCountryCode(),
            AdvertisingIdentifier = KorvActivity.GetAdvertisingId(),
            DeviceId = KorvActivity.getAndroidID(),
            DeviceModelId = KorvActivity.getDeviceID(),
            SystemMemory = device.SystemMemory,
            GraphicsMemory = device.GraphicsMemory,
            Wifi = IsOnWifi(),
            BatteryLevel = GetBatteryLevel(),
            GraphicsDeviceName = device.GraphicsName,
            ScreenWidth = (int)screen.X,
            ScreenHeight = (int)screen.Y,
        };
    }

    /// <summary>
    /// Only a stored 1 is on; any other number is off. A missing key counts as ifMissing, so a
    /// switch is on by default unless the caller passes 0.
    /// </summary>
    private static bool IsOn(string key, int ifMissing = 1) => Preferences.GetInt(key, ifMissing) == 1;
}
