namespace Ashmere.States;

using System.Globalization;
using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Math;
using Vexo.Sdk.Communication;

/// <summary>
/// Where every failure ends that the game can't go on from. Whoever notices one sets the status here and requests
/// "error". While the game starts, one failure is met with a new start; after that the player is told and decides.
/// </summary>
public sealed class ErrorState : SceneStateBase<SceneInfo.Error>
{
    private const PopupManager.OpenFlags OpenFlags = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.ForceKeepOpen;

    private static readonly ILog s_log = LogManager.GetLogger<ErrorState>();
    private static string? s_debugMessage;
    private static int s_maxAutoReloads;
    private static int s_doneAutoReloads;

    public static ClientStatus ClientStatus { get; set; }

    /// <summary>What the backend said, when it ended the game.</summary>
    public static ServerStatus? ServerStatus { get; set; }

    /// <summary>What the system said about a <see cref="ClientStatus"/>, if the player can do something about it.</summary>
    public static string? Reason { get; set; }

    /// <summary>The app's page in the store.</summary>
    public static string StoreUrl => "https://play.google.com/store/apps/details?id=" + BuildConfiguration.Active.BundleIdGooglePlay;

    /// <summary>Adds a line to what developers see of this error.</summary>
    public static void PushDebugMessageFormat(string format, params object?[] args)
    {
        var text = string.Format(CultureInfo.InvariantCulture, format, args);
        if (ClientStatus == ClientStatus.OK)
            ClientStatus = ClientStatus.UnknownError;

        s_log.Error(() => text);
        s_debugMessage = s_debugMessage == null ? text : $"{s_debugMessage}\n{text}";
    }

    /// <summary>How many times in a row the game may start anew by itself.</summary>
    public static void SetAutoReloadLimit(int maxAutoReloads) => s_maxAutoReloads = maxAutoReloads;

    public static void ResetAutoReloads() => s_doneAutoReloads = 0;

    /// <summary>True until the backend has known this installation once.</summary>
    public static bool IsFirstTimeStartup() => World.Current.Use<SecureStore>().Get(GlobalState.DeviceTokenKey).Length == 0;

    public static string CreateErrorMessage(ClientStatus status)
    {
        object[] arguments = status == ClientStatus.ConnectionError ? ["Google Play"] : [];
        return $"{(int)status}: {Localization.Instance.GetText($"ErrorPopup.Message.{status}", arguments)}";
    }

    protected override IEnumerator OnSceneEnter()
    {
        World.Current.Use<Screen>().NeverSleeps = false;
        var status = ClientStatus != ClientStatus.OK ? ClientStatus.ToString() : ServerStatus?.Type.ToString();
        if (IsFirstTimeStartup())
            ExternalAnalytics.Current.FirstStartFailed(status ?? "", s_debugMessage);
        if (s_doneAutoReloads < s_maxAutoReloads)
        {
            s_doneAutoReloads++;
            s_log.Warn(() => $"AutoReload {status} {s_debugMessage}");
            GlobalState.SendBootSequenceAnalyticEvent("AutoReload", Describe(status));
            Reload();
            yield break;
        }

        // A limit of 0 belongs to a game that has loaded; its count starts anew by itself.
        if (s_maxAutoReloads > 0)
            s_doneAutoReloads = 0;

        GlobalState.SendClientAnalytics(ClientAnalyticsEventType.ErrorState, Describe(status));
        Show(status);
    }

    protected override IEnumerator OnSceneExit()
    {
        PopupManager.Instance.Close<ErrorPopup>(null);
        PopupManager.Instance.Close<ErrorScreen>(null);
        PopupManager.Instance.CloseAll();
        ServerStatus = null;
        ClientStatus = ClientStatus.OK;
        Reason = null;
        s_debugMessage = null;
        StartupTime.RecordReloadTime();
        yield break;
    }

    private static Dictionary<ClientAnalyticsProperty, object> Describe(string? status) => new()
    {
        [ClientAnalyticsProperty.Status] = status ?? "",
        [ClientAnalyticsProperty.Message] = s_debugMessage ?? "",
    };

    private static void Reload() => StateManager.Instance.ApplyStateTransition("reload");

    private static void Show(string? status)
    {
        var build = BuildConfiguration.Active;
        if (ClientStatus == ClientStatus.UnknownError && (build.DevelopmentBuild || build.IsDebugMenuEnabled))
            PopupManager.Instance.Open<ErrorScreen>(OpenFlags, screen => screen.Message = s_debugMessage ?? "");
        else if (ClientStatus == ClientStatus.SaveNewer)
            ShowPopup(GetTitle(status!), CreateErrorMessage(ClientStatus), $"ClientStatus.{status}", "MessagePopup.CloseButton", World.Current.RequestQuit);
        else if (ClientStatus != ClientStatus.OK)
            ShowPopup(GetTitle(status!), CreateErrorMessage(ClientStatus) + (Reason == null ? "" : $"\n\n{Reason}"), $"ClientStatus.{status}");
        else if (ServerStatus != null)
            ShowServerStatus(ServerStatus);
        else
            ShowPopup(GetTitle("Generic"), GetText("ErrorPopup.Message.Generic"), "");
    }

    private static void ShowServerStatus(ServerStatus status)
    {
        var message = GetText($"ErrorPopup.Message.{status.Type}", status.Type == ServerStatusKind.PlayerBlocked
            ? DateTimeExtensions.FromUnixTimeMilliseconds(status.RelativeTime).ToLocalTime()
            : status.RelativeTime / 60000);
        if (status.Type == ServerStatusKind.PlayerBlocked && !string.IsNullOrEmpty(status.Message))
            message = $"{status.Message}\n\n{message}";

        var helpId = $"ServerStatusKind.{status.Type}";
        if (status.Type == ServerStatusKind.UpgradeVersion)
            ShowPopup(GetTitle(status.Type.ToString()), message, helpId, "ErrorPopup.Button.UpgradeVersion", OpenStore);
        else
            ShowPopup(GetTitle(status.Type.ToString()), message, helpId);
    }

    private static void OpenStore() => World.Current.Use<Device>().Open(StoreUrl);

    private static void ShowPopup(string title, string message, string helpId, string buttonTextId = "ErrorPopup.Button.Reload", Action? onButton = null) =>
        PopupManager.Instance.Open<ErrorPopup>(OpenFlags, popup =>
            popup.Initialize(title, message, helpId, GetText(buttonTextId), onButton ?? Reload, null, null, true, null));

    private static string GetTitle(string status) => GetText($"ErrorPopup.Title.{status}");

    private static string GetText(string id, params object[] arguments) => Localization.Instance.GetText(id, arguments);
}
