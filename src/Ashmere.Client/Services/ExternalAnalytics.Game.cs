namespace Ashmere.Client.Services;

using System.Globalization;
using Ashmere.States;
using Korvane.Sdk.Iap;
using static Ashmere.Client.Services.MeasuringServices;

// Most milestones show in what the player's commands have changed, so no feature has to know of them.
public sealed partial class ExternalAnalytics
{
    private CommandPipeline? _pipeline;
    private PlayerModel? _player;
    private IPurchaseManager? _purchaseManager;
    private int _rescueesDropped;

    private bool IsAllowed => _player != null;

    /// <summary>To be called when the player has accepted the terms, and not before.</summary>
    public void Follow(CommandPipeline pipeline, PlayerModel player, IPurchaseManager? purchaseManager)
    {
        Leave();
        (_pipeline, _player, _purchaseManager) = (pipeline, player, purchaseManager);
        _rescueesDropped = Count(BlackboardModel.CounterRescueesDropped);
        pipeline.OnCommandExecuted += OnCommandExecuted;
        player.LevelChanged += OnLevelChanged;
        player.Checkpoints.OnCheckpointAdded += OnCheckpointAdded;
        purchaseManager?.PurchaseCompleted += OnPurchaseCompleted;
        StoryManager.Instance.AlwaysSendGameEventListeners += OnGameEvent;
        var application = StateManager.Instance.ApplicationStateEvents;
        application.ApplicationPaused += OnApplicationPaused;
        application.ApplicationFocusChanged += OnApplicationFocusChanged;
        application.ApplicationQuit += OnApplicationQuit;
        StartServices();
        Tell("sdk_initialized", Firebase);
        _failedStarts.ForEach(start => Tell("error", Adjust, start));
        _failedStarts.Clear();
        SetAttribute("GameCode", BuildConfiguration.Active.GameCode, Leanplum);
        SetAttribute("GameVersion", BuildConfiguration.Active.RuntimeServerVersion, Leanplum);
        SetAttribute("Language", Localization.Instance.CurrentLanguage, Leanplum);
        SetAttribute("player_level", player.Level, Leanplum);
        if (player.Info?.PlayerName is { Length: > 0 } name)
            SetAttribute("userName", name, Leanplum);
    }

    public void Leave()
    {
        if (!IsAllowed)
            return;
        _pipeline!.OnCommandExecuted -= OnCommandExecuted;
        _player!.LevelChanged -= OnLevelChanged;
        _player.Checkpoints.OnCheckpointAdded -= OnCheckpointAdded;
        _purchaseManager?.PurchaseCompleted -= OnPurchaseCompleted;
        StoryManager.Instance.AlwaysSendGameEventListeners -= OnGameEvent;
        var application = StateManager.Instance.ApplicationStateEvents;
        application.ApplicationPaused -= OnApplicationPaused;
        application.ApplicationFocusChanged -= OnApplicationFocusChanged;
        application.ApplicationQuit -= OnApplicationQuit;
        _player = null;
    }

    private int Count(string counter) => _player!.Blackboard.GetCounter(counter, 0);

    private void StartServices()
    {
        foreach ((var kind, var service) in Services)
        {
            if (_heard.Add(service))
                service.Answered += (sent, error) => ServiceTelemetry.Report(kind, sent, error);
            var userId = _userIds.GetValueOrDefault(kind.ToString(), "");
            if (kind == Leanplum && userId.Length > 0)
                ServiceTelemetry.Send(nameof(Leanplum), "UserToken");
            service.Start(userId);
        }
    }

    private void OnApplicationPaused(bool paused)
    {
        Tell("application_pause", Firebase);
        Tell("ON_APPLICATION_PAUSE", Leanplum);
    }

    private void OnApplicationFocusChanged() => Tell("application_focus", Firebase);

    private void OnApplicationQuit() => Tell("application_quit", Firebase);

    private void OnGameEvent(GameEvent gameEvent, object? parameters)
    {
        switch (gameEvent)
        {
            case GameEvent.EnterMap:
                Tell("on_map_triggered", Leanplum);
                break;
            case GameEvent.EnterShop:
                Tell("shop_open", Appsflyer);
                break;
            case GameEvent.OnMapButtonClicked when _rememberedRating.Length > 0:
                Tell(_rememberedRating, Leanplum);
                _rememberedRating = "";
                break;
        }
    }

    private void OnCheckpointAdded(string checkpoint)
    {
        SetAttribute("checkpoints", _player!.Checkpoints.CheckpointTimeStamps.Keys.ToArray(), Leanplum);
        Services.GetValueOrDefault(Leanplum)?.ForceContentUpdate();
        // Lessons may pass it again.
        if (checkpoint == Checkpoint.TutorialIntroCompleted && _player.Checkpoints.GetAmountPassed(checkpoint) == 1)
            Tell("tutorial_completed", All);
    }

    private void OnLevelChanged(ushort level)
    {
        Tell("level_up", Adjust);
        SetAttribute("player_level", level, Firebase | Leanplum);
        Tell("level_up", Leanplum, new Dictionary<string, object> { ["level"] = level.ToString(CultureInfo.InvariantCulture) });
        Services.GetValueOrDefault(Leanplum)?.ForceContentUpdate();
        Tell("level_up", Firebase, new Dictionary<string, object> { ["player_level"] = (int)level });
    }

    /// <summary>Whoever has changed guilds hears when he can help the new one.</summary>
    private void RemindOfGuildBoard()
    {
        const long soon = 5000;
        var end = _player!.SocialCooldownStartTimestamp + Ged.Instance.GetConfig<long>("Guild.Join.CooldownGuildBoard");
        Tell("social_cooldown_cancel", Leanplum);
        if (end > _pipeline!.Time + soon)
            Tell("social_cooldown", Leanplum, new Dictionary<string, object> { ["TimeToSend"] = (end / 1000).ToString(CultureInfo.InvariantCulture) });
    }

    private void OnCommandExecuted(IModelCommand command)
    {
        switch (command)
        {
            case EndMissionCommand fight:
                OnFightEnded(fight);
                break;
            case BuildSafehouseToRegionCommand when Count(BlackboardModel.CounterSafehousesBuilt) == 1:
                Tell("build_first_safehouse", Adjust);
                break;
            case BuildBaitToRegionCommand when Count(BlackboardModel.CounterBaitsBuilt) == 1:
                Tell("build_first_bait", Adjust | Firebase | Leanplum);
                break;
            case BuildRallyFlagForGuildCommand when Count(BlackboardModel.CounterRallyFlagsBuilt) == 1:
                Tell("build_first_rally_flag", Adjust | Firebase | Leanplum);
                break;
            case JoinOpenGuildSuccessfulCommand:
                ChangeGuild("joined_guild", _player!.GuildId, belongs: true, Adjust | Appsflyer | Firebase, Leanplum);
                RemindOfGuildBoard();
                break;
            case LeaveGuildCommand leave:
                ChangeGuild("left_guild", leave.GuildId, belongs: false, default, Firebase | Leanplum);
                Tell("social_cooldown_cancel", Leanplum);
                break;
            case LeaveRescueesCommand:
                var before = _rescueesDropped;
                _rescueesDropped = Count(BlackboardModel.CounterRescueesDropped);
                if (before <= 2 && _rescueesDropped >= 3)
                    Tell("saved_three_survivors", Adjust | Firebase | Leanplum);
                break;
        }
    }

    /// <summary>Fights in the harbour, and those in the player's own room, don't count.</summary>
    private void OnFightEnded(EndMissionCommand fight)
    {
        if (fight.IsVictory && Ged.Instance.Find<MissionSubtype>(_player!.LastCombatResults?.MissionSubtypeId ?? "")?.MissionType == MissionType.DynamicInfestedSite)
            RatingEvent("dynamic_infestation_cleared");
        if (fight.AREnabled || !_player!.HasLeftHarbour(Ged.Instance))
            return;
        var all = Count(BlackboardModel.CounterCombatsCompleted);
        Tell("battle_completed", Leanplum, new Dictionary<string, object> { ["count"] = all.ToString(CultureInfo.InvariantCulture) });
        Tell("battle_completed", Firebase, new Dictionary<string, object> { ["count"] = all });
        var special = (all - Count(BlackboardModel.CounterARCombatsCompleted)) switch { 1 => "first_combat_completed", 10 => "tenth_combat_completed", _ => null };
        if (special != null)
            Tell(special, All);
    }
}
