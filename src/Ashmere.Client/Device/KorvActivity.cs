namespace Ashmere.Client.Services;

/// <summary>What the app's own activity knows about the device.</summary>
public static class KorvActivity
{
    public const string DeepLinkHandlerClass = "com.korvane.ClientDeepLinkHandler";

    private static IAndroidObject Activity => World.Current.Use<AndroidBridge>().Activity
        ?? throw new InvalidOperationException("The game runs without an activity.");

    public static string GetCountryCode() => Text("getCountryCode");

    public static bool IsOnWifi() => Activity.Call("isOnWifi") is true;

    public static string getAndroidID() => Text("getAndroidId");

    public static string GetAdvertisingId() => Text("getAdvertisingID");

    /// <summary>Empty until the system has one.</summary>
    public static string getPushToken() => Text("getPushToken");

    public static string getDeviceID() => Text("getDeviceId");

    /// <summary>Whether the player listened to other music before the game started.</summary>
    public static bool WasMusicPlayingBeforeStart() => Activity.Call("wasMusicPlayingBeforeClientStart") is true;

    /// <summary>Links are told to this method of the named scene object.</summary>
    public static void SetDeeplinkReceiver(string objectName, string methodName) =>
        World.Current.Use<AndroidBridge>().Create(DeepLinkHandlerClass).Call("setDeepLinkReceiver", objectName, methodName);

    private static string Text(string method) => Activity.Call(method) as string ?? "";
}
