namespace Ashmere.Client.Services;

using Ashmere.Map;
using Ashmere.States;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;
using Korvane.Sdk.Spatial;
using Vexo.Sdk;
using GuildRank = Ashmere.Model.GuildRank;

/// <summary>
/// Keeps the player's guild. What the player wants leaves as commands without an answer; the guild that comes back, the
/// shared commands that run on it and the chat tell how it went, and only they move the <see cref="GuildState"/> on.
/// </summary>
public sealed partial class GuildController
{
    private const long HourMs = 3_600_000;

    private static readonly ILog s_log = LogManager.GetLogger<GuildController>();

    private readonly PlayerInfoController _playerInfoController;
    private readonly InboxController _inbox;
    private LocationService? _locationService;
    private GeoCoordinates _playerLocation;

    /// <summary>Joined once the present guild is left.</summary>
    private GuildDiscovery? _pendingGuildSwitch;

    /// <summary>Empty except while joining.</summary>
    private Guid _guildToJoin;

    private Guid _leavingFromId;

    private bool _isAtWork;

    public GuildController(CommandPipeline pipeline, InboxController inbox, PlayerInfoController playerInfoController)
    {
        Pipeline = pipeline;
        _inbox = inbox;
        _playerInfoController = playerInfoController;
        Player = playerInfoController.Player;
        _searchController = new GuildSearch.GuildSearchController(pipeline, Ged.Instance, s_log, GameFeatureManager.Instance, FrameRoutineRunner.Instance);
    }

    public event Action? RallyFlagsRefreshRequired;

    public event Action<GuildState, GuildController>? GuildStateChanged;

    /// <summary>A guild that the player has founded is ready.</summary>
    public event Action<Guid, GuildModel>? GuildCreated;

    public event Action<Guid>? JoinFailed;

    /// <summary>After every shared command on the guild, with its sender.</summary>
    public event Action<ISharedCommand?, Guid>? GuildCommandExecuted;

    public PlayerModel Player { get; }

    public CommandPipeline Pipeline { get; }

    /// <summary>Null until it is loaded.</summary>
    public GuildModel? Guild { get; private set; }

    public Guid GuildId { get; private set; }

    public PlayerInfoController PlayerInfos => _playerInfoController;

    public GuildState GuildState { get; private set; }

    /// <summary>As the player may see it.</summary>
    public string GuildName => Guild == null || GuildId == Guid.Empty || string.IsNullOrEmpty(Guild.Name)
        ? ""
        : DiscoveryClientHelper.GetFilteredName(Guild, Pipeline.PublicId, GuildId, Ranks);

    private static List<Model.Content.GuildRank> Ranks => Ged.Instance.GuildRank!;

    /// <summary>Somebody took the last chair.</summary>
    public static void ShowGuildIsFull(PopupManager.OpenFlags flags) => PopupManager.Instance.Open<MessagePopup>(flags, popup => popup.Initialize(
        Text("Guild.Join.Error.Full.Title"), Text("Guild.Join.Error.Full.Message"), Text("Popup.Button.Close"), null, null, null, true, null));

    public void RegisterServices(LocationService locationService) => _locationService = locationService;

    public void Init()
    {
        GuildStateChanged += OnGuildStateChanged;
        Wake();
    }

    /// <summary>A player without the right to guilds lets the controller rest. That right may come with a level, in the middle of a session.</summary>
    public void Wake()
    {
        // Whoever has left the lamplighters works already, and rests from guilds all the same.
        if (_isAtWork && (GuildState != GuildState.Loading || Player.GuildId != Guid.Empty))
            return;
        LetGo();
        if (Player.GuildId != Guid.Empty)
        {
            ChangeState(GuildState.Loading);
            if (!SocialHelpers.AreGuildsEnabled(Player, Ged.Instance))
                return;
            Pipeline.ExecuteCommand(new LoadGuildCommand(Player, Player.GuildId, ""));
        }
        else
        {
            ChangeState(WithoutGuild());
            if (GuildState != GuildState.None)
                return;
        }

        GoToWork();
    }

    private void GoToWork()
    {
        if (_isAtWork)
            return;
        _isAtWork = true;
        _joinLeaveMessageExpirationMs = Ged.Instance.GetConfig<int>("Chat.JoinLeaveMessageExpirationHours") * HourMs;
        Pipeline.OnSharedModel += OnSharedModel;
        Pipeline.OnUnsubscribeBroker += OnUnsubscribeBroker;
        Pipeline.OnSubscribeBroker += OnSubscribeBroker;
        Pipeline.OnSharedMessage += OnSharedMessage;
        // A flag of the last session: the player stands where he is.
        if (Player.IsVisitingRallyFlag())
            SetCurrentRallyFlag(null);
    }

    public void OnLocationChanged(LocationServiceStatus status, LocationInfo location)
    {
        if (status != LocationServiceStatus.LocationUnavailable)
            _playerLocation = new GeoCoordinates(location.longitude, location.latitude);
    }

    public bool IsTutorialGuild() => Guild is { IsTutorialGuild: true };

    public bool IsCurrentPlayer(Guid id) => id == Pipeline.PublicId;

    public GeoCoordinates GetPlayerLocation() => _playerLocation;

    /// <summary>Metres to the guild's home, or 0 without one.</summary>
    public double GetDistanceFromPlayer() => Guild == null ? 0 : new GeoCoordinates(Guild.Longitude, Guild.Latitude).DistanceTo(_playerLocation);

    public double GetDistanceFromPlayer(Point point) => new GeoCoordinates(point).DistanceTo(_playerLocation);

    public void ChangeState(GuildState newState)
    {
        if (newState != GuildState)
        {
            GuildState = newState;
            GuildStateChanged?.Invoke(newState, this);
        }

        if (newState != GuildState.Joining)
            _guildToJoin = Guid.Empty;
        if (newState == GuildState.Normal)
            RallyFlagsRefreshRequired?.Invoke();
    }

    /// <summary>What follows comes with the backend's answer.</summary>
    /// <param name="checkForSeasonEndReward">Whether a reward that still waits keeps the player. He is led to it.</param>
    /// <param name="reason">Why he leaves.</param>
    public void LeaveGuild(bool checkForSeasonEndReward, GuildMemberRemovalReason reason)
    {
        if (Player.GuildId == Guid.Empty)
            return;
        if (checkForSeasonEndReward && HasPendingQuestSeasonEndReward())
        {
            StateManager.Instance.ApplyStateTransition("quests");
            return;
        }

        Unregister();
        s_log.Info(() => $"Leaving guild {Player.GuildId}");
        if (Player.IsVisitingRallyFlag())
        {
            SetCurrentRallyFlag(null);
            MoveToCurrentRallyFlagLocation();
        }

        ChangeState(GuildState.Leaving);
        // Whoever leaves before the guild is loaded knows it only by his own model.
        _leavingFromId = Player.GuildId;
        GetCachedGuildInfoById(Player.GuildId)?.MemberRanks.Remove(Pipeline.PublicId);
        var message = IsEnabled(GameFeature.ChatJoinLeaveMessages) ? Text("Guild.Leave.Chat.Notification") : null;
        Pipeline.ExecuteCommand(new LeaveGuildCommand(Player, message, reason));
        ClearMessages(CurrentChatBrokerId);
        LetGo();
        RefreshChatButton();
        RallyFlagsRefreshRequired?.Invoke();
    }

    /// <summary>The player carries the guild's name, tag and his rank with him.</summary>
    public void UpdateGuildDataForPlayer()
    {
        var (name, tag, rank) = Guild == null ? ("", "", GuildRank.None) : (Guild.Name, Guild.Tag, Guild.GetRank(Pipeline.PublicId));
        if ((Player.GuildName, Player.GuildTag, Player.GuildRank) != (name, tag, rank))
            Pipeline.ExecuteCommand(new UpdateGuildDataForPlayerCommand(Player, name, tag, rank));
    }

    private static bool IsEnabled(GameFeature feature) => GameFeatureManager.Instance.IsEnabled(feature, tutorialOverrides: true);

    private GuildState WithoutGuild() => SocialHelpers.IsGuildJoinEnabled(Player, Ged.Instance) ? GuildState.None : GuildState.Loading;

    private void LetGo() => (Guild, GuildId) = (null, Guid.Empty);

    private void Unregister()
    {
        if (Guild != null)
            Pipeline.UnregisterOnSharedCommandExecuted(Guild, OnSharedCommandExecuted);
    }

    private void OnGuildStateChanged(GuildState state, GuildController controller)
    {
        if (state == GuildState.None)
        {
            StopProfanityCheck();
            UpdateGuildDataForPlayer();
            // Whoever is thrown out while he writes would go on at a guild that isn't his.
            PopupManager.Instance?.Close<GuildCreatePopup>();
        }
        else if (state == GuildState.Normal && Guild is { } guild && guild.HasMember(Pipeline.PublicId))
        {
            UpdateGuildDataForPlayer();
            StartProfanityCheck(guild);
        }
    }

    private void OnSharedModel(Guid id, SharedModel? model)
    {
        if (model == null)
            OnRefused(id);
        else if (model is GuildModel guild)
            OnGuild(id, guild);
    }

    private void OnRefused(Guid id)
    {
        if (id == _guildToJoin)
        {
            ShowGuildIsFull(OnTop);
            ForceLeave();
        }
        else if (id == Player.GuildId && id != Guid.Empty)
        {
            ForceLeave();
        }
    }

    private void OnGuild(Guid id, GuildModel guild)
    {
        if (GuildState == GuildState.None)
        {
            if (id == Player.GuildIdToRestore)
                s_log.Info(() => $"OnSharedModel: guild model received for restoration (Loaded:{id} {guild})");
            else
                s_log.Error(() => $"OnSharedModel: Unknown guild model received (Loaded:{id} {guild})");
            return;
        }

        if (GuildState == GuildState.Loading && id != Player.GuildId)
        {
            s_log.Error(() => $"OnSharedModel: Loaded guild model is not players own guild (Loaded:{id} Players:{Player.GuildId})");
            return;
        }

        if (id == Player.GuildId && !guild.HasMember(Pipeline.PublicId))
        {
            // Removed while away.
            ForceLeave();
            return;
        }

        // It may be delivered again, and only the latest copy follows what happens.
        if (guild != Guild)
        {
            Unregister();
            (Guild, GuildId) = (guild, id);
            Pipeline.RegisterOnSharedCommandExecuted(guild, OnSharedCommandExecuted);
        }

        if (GuildState == GuildState.Loading && guild.IsTutorialGuild)
        {
            ChangeState(GuildState.Normal);
            s_log.Debug(() => $"OnSharedModel Loaded players Tutorial guild {id} {guild} (GuildModel)");
        }
        else if (GuildState == GuildState.Loading)
        {
            Pipeline.ExecuteCommand(new SubscribeGuildChatCommand(Player, id));
            CheckBannedMembersList(guild);
            s_log.Debug(() => $"OnSharedModel Loaded players guild {id} {guild} (GuildModel)");
        }
        else if (GuildState is GuildState.Creating or GuildState.Joining)
        {
            // Waiting keeps people from hopping between boards. The founder's is empty, so it counts from the first minute.
            (var state, var reason) = GuildState == GuildState.Creating ? ("creating", GuildJoinReason.AutomaticRejoin) : ("joining", GuildJoinReason.Unknown);
            Pipeline.ExecuteCommand(new JoinOpenGuildCommand(Player, id, reason));
            s_log.Debug(() => $"OnSharedModel Loaded {state} guild {id} {guild} (GuildModel)");
        }

        s_log.Debug(() => $"Guild info: {guild.Members.Count} Member(s), OpenForAll: {(guild.OpenForAll ? "Yes" : "No")}, "
            + $"Chat broker: {guild.ChatBrokerId}, Guild Quest: {guild.GuildQuestBoardForCurrentTier}, Join Requests: {guild.PendingRequestCount}");
    }

    /// <summary>The player forgets a guild that doesn't know him.</summary>
    private void ForceLeave()
    {
        if (Player.IsVisitingRallyFlag())
            SetCurrentRallyFlag(null);
        Pipeline.ExecuteCommand(new ForceLeaveGuildCommand(Player, GuildId));
        Unregister();
        LetGo();
        ChangeState(GuildState.None);
    }

    private void OnSharedCommandExecuted(Guid senderId, ISharedCommand? command)
    {
        UpdateGuildDataForPlayer();
        if (Guild is not { } guild)
        {
            GuildCommandExecuted?.Invoke(command, senderId);
            return;
        }

        var id = GuildId;
        var isMember = guild.HasMember(Pipeline.PublicId);
        switch (command)
        {
            case JoinOpenGuildSharedCommand when IsCurrentPlayer(senderId) && GuildState is GuildState.Creating or GuildState.Joining:
                EnterOrTurnBack(guild, isMember);
                break;
            case SetGuildChatSharedCommand when GuildState is GuildState.Creating or GuildState.Loading or GuildState.Joining:
                var isNew = GuildState == GuildState.Creating;
                ChangeState(GuildState.Normal);
                if (isNew)
                    GuildCreated?.Invoke(id, guild);
                break;
            case KickGuildMemberSharedCommand kick when !isMember:
                LeaveGuild(false, kick.RemovalInfo.Reason);
                break;
            case HandleGuildInactivitySharedCommand when !isMember:
                LeaveGuild(false, GuildMemberRemovalReason.InactivityKick);
                break;
            case EditGuildSharedCommand when guild is { OpenForAll: true, PendingRequestCount: > 0 }:
                // The door is open now: whoever waits before it comes in.
                Pipeline.GetDiscoverable<PlayerInfoDiscovery>(
                    [.. guild.PendingRequests.Keys.Select(player => player.ToString())],
                    found => Array.ForEach(found, info => AcceptJoinRequest(info.PlayerId, info.InboxId)));
                break;
            case BuildRallyFlagForGuildSharedCommand or RemoveRallyFlagFromGuildSharedCommand:
                RallyFlagsRefreshRequired?.Invoke();
                break;
        }

        GuildCommandExecuted?.Invoke(command, senderId);
        _guildInfos.Remove(id);
    }

    private void EnterOrTurnBack(GuildModel guild, bool isMember)
    {
        if (isMember)
        {
            ClearMessages(guild.ChatBrokerId);
            Pipeline.ExecuteCommand(new SubscribeGuildChatCommand(Player, GuildId));
            return;
        }

        // Full, or the player is banned. The state follows when the backend lets go of the guild.
        Pipeline.ExecuteCommand(new ForceLeaveGuildCommand(Player, GuildId));
        Unregister();
    }

    private void OnUnsubscribeBroker(Guid id)
    {
        if (GuildState == GuildState.Leaving && _leavingFromId != Guid.Empty && id == _leavingFromId)
        {
            LetGo();
            _leavingFromId = Guid.Empty;
            ChangeState(WithoutGuild());
        }
        else if (GuildState == GuildState.Joining && id == GuildId)
        {
            LetGo();
            ChangeState(GuildState.None);
            JoinFailed?.Invoke(id);
        }

        s_log.Debug(() => $"OnUnsubscribeBroker {id}");
        // Chat and regions are let go of too, some of them before the guild.
        if (GuildState == GuildState.None && _pendingGuildSwitch is { } next)
        {
            _pendingGuildSwitch = null;
            JoinGuild(next);
        }
    }
}
