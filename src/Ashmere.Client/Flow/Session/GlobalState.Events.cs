namespace Ashmere.States;

using System.Globalization;
using Ashmere.Map;
using Ashmere.Model.Combat;
using Korvane.Sdk.Analytics.Client;
using Korvane.Sdk.DebugMenu;
using Vexo.Sdk.Communication;

/// <summary>How the session answers what the backend, the device and the player's other screens tell it.</summary>
public sealed partial class GlobalState
{
    private const int ToleratedClockChangeMs = 10000;

    [DebugMenuInput(100, "Reset Player and Restart")]
    public static void DebugResetPlayerDataAndRestart() => DebugReset.ClearPlayerDataAndRestart();

    [DebugMenuInput(100, "Reset Player")]
    public static void ResetPlayerData() => DebugReset.ClearPlayerData();

    [DebugMenuInput(100, "Disable TestRunner In PlayMode")]
    public static void DebugDisableTestRunnerInPlayMode() => BuildConfiguration.Active.EnableTestRunnerInPlayMode = false;

    /// <summary>Goes on as the player of that token.</summary>
    [DebugMenuInput(100, "Debug/Set Device Token")]
    public static void DebugSetDeviceToken(string token)
    {
        var preferences = World.Current.Use<Preferences>();
        World.Current.Use<SecureStore>().Set(DeviceTokenKey, token);
        preferences.Set(DebugTimeKey, "0");
        s_log.Info(() => "Player loaded");
        StateManager.Instance.ApplyStateTransition("restartGame");
    }

    [DebugMenuInput(101, "Debug/Enter Error State")]
    public static void DebugGoToErrorState()
    {
        ErrorState.ClientStatus = ClientStatus.DummyErrorForDevelopment;
        StateManager.Instance.ApplyStateTransition("error");
    }

    /// <summary>What the session has told about itself, the latest first. It names the player, so it stays out of the log.</summary>
    [DebugMenuInput(101, "Debug/Copy Analytics")]
    public void DebugCopyAnalytics() => World.Current.Use<InputService>().Clipboard.Text = string.Join('\n', (_capturedAnalytics?.GetCapturedEvents() ?? [])
        .Select(sent => $"{sent.EventType} {string.Join(", ", (sent.Properties ?? []).Select(property => $"{property.Key}={property.Value}"))}"));

    private static ClientStatus GetClientErrorFromSdkTransportError(SdkTransportError error)
    {
        if (error != SdkTransportError.Connection)
            return ClientStatus.UnknownError;

        return World.Current.Use<Device>().HasNetwork ? ClientStatus.ConnectionError : ClientStatus.NoInternet;
    }

    private void OnLogin(IPrimaryModel primaryModel, string serverApplicationVersion)
    {
        Player = (PlayerModel)primaryModel;
        ServerApplicationVersion = serverApplicationVersion;
        s_log.Info(() => $"Login succeeded - Player Level: {Player.Level}, ServerApplicationVersion: {serverApplicationVersion}");
        DebugMenuHelper.SetUserId(Pipeline.PublicId.ToString());
        DebugMenuHelper.SetSessionToken(Pipeline.SessionToken);
        DebugMenuHelper.UpdateHeaderInfo();
        if (BuildConfiguration.Active.IsDebugMenuEnabled)
            CheckRollback();
    }

    /// <summary>Lets the backend compare its copy of a model with the one here.</summary>
    private void CheckDesync(IModelCommand command)
    {
        if (BuildConfiguration.Active.ModelDesyncChecking && command is IDesyncCheckingCommand checking)
            Pipeline.ExecuteCommand(new CheckDesyncCommand(checking.GetModelForDesyncCheck(), command.GetType().FullName!));
    }

    /// <summary>A power cut right after it must not take back what took the player a while, or what he has seen in a chest.</summary>
    private void KeepWhatIsDone(IModelCommand command)
    {
        if (command is EndCombatCommand or CollectRewardCommand or CompleteStoryCheckpointCommand or CreateGuildCommand or BuildSafehouseToRegionCommand)
            ClientCommandPipeline.FindHost(Pipeline)?.SaveSoon();
    }

    /// <summary>Tells developers when the backend lost what their device has already seen.</summary>
    private void CheckRollback()
    {
        var preferences = World.Current.Use<Preferences>();
        var seen = long.Parse(preferences.GetText(DebugTimeKey, "0"), CultureInfo.InvariantCulture);
        if (seen > 0 && Player!.DebugTime < seen)
            OnPipelineError(SdkTransportError.Unknown, $"Possible rollback {(seen - Player.DebugTime) / 1000} secs");
        else
            Pipeline.ExecuteCommand(new SetDebugTimeCommand(Player!));

        preferences.Set(DebugTimeKey, Player!.DebugTime.ToString(CultureInfo.InvariantCulture));
    }

    private void OnPipelineError(SdkTransportError errorType, string error)
    {
        _status = Status.Error;
        Pipeline.Logout();
        if (errorType == SdkTransportError.ForcedDisconnect)
        {
            s_log.Info(() => $"Received Forced Disconnect. Restarting game... {error}");
            StateManager.Instance.ApplyStateTransition("restartGame");
            return;
        }

        ErrorState.PushDebugMessageFormat("Pipeline error: {0} ({1})", error, errorType);
        Fail(_storage.Obstacle != null ? ClientStatus.SaveLocked
            : ClientStorageService.IsNewer(World.Current.Use<Folders>().Persistent) ? ClientStatus.SaveNewer
            : GetClientErrorFromSdkTransportError(errorType));
    }

    /// <summary>Whoever comes back to the map hears it again while that lasts.</summary>
    public void WarnIfNotSaved()
    {
        if (_storage.HasFailed)
            OnSaveFailed();
    }

    private void OnSaveFailed()
    {
        if (_status == Status.Loaded)
            DeviceHelpers.OpenWarningPopup("WarningPopup.Title.NotSaved", "WarningPopup.Message.NotSaved");
    }

    /// <summary>The player's own game has come late, and goes on.</summary>
    private void OnSaveFound()
    {
        if (_status is Status.Unloaded or Status.Error)
            return;

        // His options and his place have come with it. While another program holds them this fails, and the next save tries again.
        World.Current.Use<Preferences>().TakeOver();
        _status = Status.Error;
        s_log.Warn(() => "A save has appeared. Restarting the game with it");
        World.Current.Use<DesktopPlace>().Return();
        StateManager.Instance.ApplyStateTransition("restartGame");
    }

    private void OnServerStatus(ServerStatus status)
    {
        switch (status.Severity)
        {
            case ServerStatusSeverity.Warning:
                PopupManager.Instance.Open<WarningPopup>(popup => popup.Initialize(
                    Localization.Instance.GetText($"WarningPopup.Title.{status.Type}"),
                    Localization.Instance.GetText($"WarningPopup.Message.{status.Type}", status.RelativeTime / 60000),
                    true));
                break;
            case ServerStatusSeverity.Error:
                _status = Status.Error;
                ErrorState.SetAutoReloadLimit(0);
                ErrorState.ServerStatus = status;
                StateManager.Instance.ApplyStateTransition("error");
                break;
        }
    }

    /// <summary>
    /// Begins a new session if the device's clock was set back in this one, and answers whether it does. Whoever calls it knows
    /// that the player is in the middle of nothing.
    /// </summary>
    public bool FollowClock()
    {
        var lead = Pipeline.ClockLead;
        if (!IsLoaded || lead <= ToleratedClockChangeMs)
            return false;

        _status = Status.Error;
        Pipeline.Logout();
        s_log.Info(() => $"Restarting the game since the device time was set back by {lead}ms");
        StateManager.Instance.ApplyStateTransition("restartGame");
        return true;
    }

    private static void OnDeviceTimeEarlierThanPreviousCommand(long milliseconds, string message) =>
        SendClientAnalytics(ClientAnalyticsEventType.AnomalyDetection, new()
        {
            [ClientAnalyticsProperty.Subtype] = "TimeTravel",
            [ClientAnalyticsProperty.Message] = message,
            [ClientAnalyticsProperty.TimeTravelTimestampDiff] = milliseconds,
        });

    private void OnTokenCreated(byte[] token) => World.Current.Use<SecureStore>().Set(DeviceTokenKey, Convert.ToBase64String(token));

    /// <summary>The player's ids at outside services.</summary>
    private void OnServiceTokensCreated(Dictionary<string, string> tokens)
    {
        ExternalAnalytics.Current.SetUserIds(tokens);
        HelpshiftManager.Instance.SetUserId(tokens.GetValueOrDefault("Helpshift", ""));
        if (tokens.TryGetValue("Helpshift", out var id))
            DebugMenuHelper.SetHelpshiftId(id);
    }

    private void OnApplicationPaused(bool paused)
    {
        SendBootSequenceAnalyticEvent(paused ? "ApplicationPaused" : "ApplicationResumed");
        if (!paused && IsLoaded)
            StoryManager.Instance.Event(GameEvent.OnApplicationPaused, false);
    }

    private void OnPopupOpened(PopupBase popup) => StoryManager.Instance.Event(GameEvent.PopupOpened, popup);

    private void OnPopupClosed(PopupBase popup) => StoryManager.Instance.Event(GameEvent.PopUpClosed, popup);
}
