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

    /// <summary>Whether the player has allowed all that the game needs.</summary>
    public static bool checkPermissions() => Activity.Call("checkPermissions") is true;

    public static void setNANUserId(string userId) => Activity.Call("setNANUserId", userId);

    public static void registerDeviceTokenToServices() => Activity.Call("registerDeviceTokenToServices");

    /// <summary>Reminds the player of something, also while the game is closed.</summary>
    /// <param name="milliSeconds">From now.</param>
    /// <param name="id">Another reminder of this id takes its place.</param>
    /// <param name="msg">What he reads.</param>
    /// <param name="userData">What the game gets when he taps it.</param>
    public static void setLocalNotification(int milliSeconds, int id, string msg, string userData) =>
        Activity.Call("setLocalNotification", milliSeconds, id, msg, userData);

    public static void cancelLocalNotification(int id) => Activity.Call("cancelLocalNotification", id);

    public static void cancelAllLocalNotifications() => Activity.Call("cancelAllLocalNotifications");

    /// <summary>Players may silence each channel of reminders by itself.</summary>
    public static void SetNotificationChannel(string channelId, string channelName, int importance) =>
        Activity.Call("setNotificationChannel", channelId, channelName, importance);

    /// <summary>Links are told to this method of the named scene object.</summary>
    public static void SetDeeplinkReceiver(string objectName, string methodName) =>
        World.Current.Use<AndroidBridge>().Create(DeepLinkHandlerClass).Call("setDeepLinkReceiver", objectName, methodName);

    private static string Text(string method) => Activity.Call(method) as string ?? "";
}
