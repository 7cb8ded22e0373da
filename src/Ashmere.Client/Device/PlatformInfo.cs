namespace Ashmere.Client.Services;

/// <summary>What the game knows of its device. The device is judged once, even if the screen turns.</summary>
public static class PlatformInfo
{
    private static (World World, PlatformInfoBase Info)? s_info;

    public static TargetPlatform CurrentPlatform => TargetPlatform.Android;

    public static MarketPlace CurrentMarketPlace => MarketPlace.None;

    private static PlatformInfoBase Info
    {
        get
        {
            // A new world is a new run of the game.
            if (s_info?.World != World.Current)
                s_info = (World.Current, new PlatformInfoAndroid(World.Current.Use<Device>(), World.Current.Use<Screen>().Size));

            return s_info.Value.Info;
        }
    }

    public static bool HasFlag(PlatformFlag flag) => Info.HasFlag(flag);

    public static bool GetLimitedScreenSize(out int w, out int h) => Info.GetLimitedScreenSize(out w, out h);
}
