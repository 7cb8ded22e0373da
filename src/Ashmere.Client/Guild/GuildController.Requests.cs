namespace Ashmere.Client.Services;

using GuildRank = Ashmere.Model.GuildRank;

/// <summary>What the player does about guilds, and what his rank allows him.</summary>
public sealed partial class GuildController
{
    private const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    private int _lastPendingRequestCount;

    public void CreateNewGuild(string name, string description, string tag, int symbolIcon1Id, int symbolIcon2Id, int symbolColor1Id, int symbolColor2Id, bool isOpenForEveryone)
    {
        CancelJoinRequests();
        s_log.Info(() => "Creating new Guild...");
        ChangeState(GuildState.Creating);
        // Nobody's door is where the guild says it is.
        (var sin, var cos) = double.SinCos(double.DegreesToRadians(Random.Shared.Next(0, 360)));
        var distance = double.Sqrt(Random.Shared.Next(50, 250));
        var place = _playerLocation.AddMeters(distance * sin, distance * cos);
        Pipeline.ExecuteCommand(new CreateGuildCommand(Player)
        {
            Name = name,
            Description = description,
            Tag = tag,
            SymbolIcon1Id = symbolIcon1Id,
            SymbolIcon2Id = symbolIcon2Id,
            SymbolColor1Id = symbolColor1Id,
            SymbolColor2Id = symbolColor2Id,
            CreateAsOpenForEveryone = isOpenForEveryone,
            Longitude = place.Longitude,
            Latitude = place.Latitude,
            Language = Localization.Instance.CurrentLanguage,
        });
    }

    /// <summary>It comes to those who may not join any other yet.</summary>
    public void CreateTutorialGuild()
    {
        GoToWork();
        s_log.Info(() => "Creating new Tutorial Guild...");
        ChangeState(GuildState.Creating);
        Pipeline.ExecuteCommand(new CreateTutorialGuildCommand(Player));
    }

    public void EditGuild(string name, string description, string tag, int symbolIcon1Id, int symbolIcon2Id, int symbolColor1Id, int symbolColor2Id, bool isOpenForEveryone) =>
        Pipeline.ExecuteCommand(new EditGuildCommand(Player)
        {
            Name = name,
            Description = description,
            Tag = tag,
            SymbolIcon1Id = symbolIcon1Id,
            SymbolIcon2Id = symbolIcon2Id,
            SymbolColor1Id = symbolColor1Id,
            SymbolColor2Id = symbolColor2Id,
            OpenForAll = isOpenForEveryone,
            Language = Localization.Instance.CurrentLanguage,
        });

    public void JoinGuild(GuildDiscovery guild)
    {
        if (guild.IsOpen)
            JoinOpenGuild(guild);
        else
            RequestJoinGuild(guild);
    }

    public void JoinOpenGuild(GuildDiscovery guild) => JoinOpenGuild(guild.GuildId, GetDiscoverableValuesString(guild));

    /// <summary>Answers whether it was tried: only who has no guild can join one.</summary>
    public bool JoinOpenGuild(Guid id, string guildDiscoverableValues)
    {
        if (id == Guid.Empty || id == Player.GuildId || GuildState != GuildState.None)
            return false;

        CancelJoinRequests();
        s_log.Info(() => $"Attempting to join open guild {id}");
        ChangeState(GuildState.Joining);
        _guildToJoin = id;
        Pipeline.ExecuteCommand(new LoadGuildCommand(Player, id, guildDiscoverableValues));
        return true;
    }

    /// <summary>Takes back whatever the player has asked of other guilds.</summary>
    public void RequestJoinGuild(GuildDiscovery guild)
    {
        var id = guild.GuildId;
        if (id == Guid.Empty || id == Player.GuildId || GetPendingRequestStatus(id) != null)
            return;

        CancelJoinRequests();
        s_log.Info(() => $"Sending request to join closed guild {id}");
        Pipeline.ExecuteCommand(new RequestJoinGuildCommand(Player, id, Guid.NewGuid(), GetDiscoverableValuesString(guild)));
    }

    public void SwitchGuild(GuildDiscovery guild)
    {
        if (Guild == null)
        {
            JoinGuild(guild);
            return;
        }

        LeaveGuild(true, GuildMemberRemovalReason.Voluntary);
        // A reward that still waits keeps the player where he is.
        _pendingGuildSwitch = GuildState == GuildState.Leaving ? guild : null;
    }

    /// <summary>For the reports: what made the search show this guild.</summary>
    public string GetDiscoverableValuesString(GuildDiscovery guild) => IsEnabled(GameFeature.GuildDiscoveryQuery)
        ? FormattableString.Invariant($"{new GuildSearch.GuildSearchResultFindings(CreateSearcherInfo(), guild)},{guild.DiscoverableValue}")
        : "";

    public void CancelJoinRequest(Guid id, bool playerCancelled)
    {
        if (id == Guid.Empty || id == Player.GuildId)
            return;
        s_log.Info(() => $"Canceling request to join closed guild {id}");
        Pipeline.ExecuteCommand(new CancelRequestJoinGuildCommand(Player, id, playerCancelled));
    }

    public void CancelJoinRequests()
    {
        foreach (var id in Player.GuildJoinRequests.Keys.ToList())
            CancelJoinRequest(id, true);
    }

    public PendingGuildJoinRequest? GetPendingRequestStatus(Guid guildId) => Player.GuildJoinRequests.GetValueOrDefault(guildId);

    /// <summary>Since it was asked last.</summary>
    public bool HavePendingRequestsChanged()
    {
        var before = _lastPendingRequestCount;
        _lastPendingRequestCount = Player.GuildJoinRequests.Count;
        return before != _lastPendingRequestCount;
    }

    public void ProcessJoinRequestResponses() => _inbox.ProcessJoinRequestResponses(this);

    public void AcceptJoinRequest(Guid playerId, Guid inboxId)
    {
        // Another officer may have been quicker.
        if (Guild?.PendingRequests.GetValueOrDefault(playerId) is not { } request)
            return;
        s_log.Info(() => $"Accepting join request of {playerId} to join closed guild {GuildId}");
        Pipeline.ExecuteCommand(new AcceptJoinRequestCommand(Player, GuildId, new PlayerInbox(playerId, inboxId), request));
    }

    public void RejectJoinRequest(Guid playerId, Guid inboxId)
    {
        if (Guild?.PendingRequests.GetValueOrDefault(playerId) is not { } request)
            return;
        s_log.Info(() => $"Rejecting join request of {playerId} to join closed guild {GuildId}");
        Pipeline.ExecuteCommand(new RejectJoinRequestCommand(Player, GuildId, new PlayerInbox(playerId, inboxId), request));
    }

    /// <summary>Asks first. The callback hears the answer.</summary>
    public void Unban(List<PlayerInfoDiscovery> players, Action<bool> callback)
    {
        (var key, var whom) = players is [var single] ? ("SingleUnban", single.PlayerName ?? "") : ("MultipleUnban", (object)players.Count);
        Confirm(Text($"GenericConfirmationPopup.{key}.Header", whom), Text($"GenericConfirmationPopup.{key}", whom), accepted =>
        {
            if (accepted)
                Pipeline.ExecuteCommand(new UnbanPlayersFromGuildCommand(Player, [.. players.Select(player => new UnbanPlayerData
                {
                    PlayerId = player.PlayerId,
                    PlayerInboxId = player.InboxId,
                    UnbanMessage = Text("Guild.Unban.Chat.Notification", player.PlayerName ?? ""),
                })]));
            callback(accepted);
        });
    }

    /// <summary>Whoever changes guilds has to wait before he can help the new one. New players needn't.</summary>
    public void DisplayCooldownWarningPromptIfNeeded(string titleLocalizationKey, string guildName, string bodyLocalizationKey, string cooldownKey, Action<bool> callback)
    {
        if (IsBelowCooldownLevel())
            callback(true);
        else
            Confirm(Text(titleLocalizationKey, guildName), Text(bodyLocalizationKey, GetDuration(cooldownKey)), callback);
    }

    public void DisplaySwitchCooldownWarningPromptIfNeeded(string guildName, Action<bool> callback) => DisplayCooldownWarningPromptIfNeeded(
        "GenericConfirmationPopup.SwitchGuild.Header", guildName, "GenericConfirmationPopup.SwitchGuild", BoardCooldown, callback);

    public void DisplayJoinCooldownWarningPromptIfNeeded(string guildName, Action<bool> callback) => callback(true);

    public void DisplayLeaveWarning(string guildName, Action<bool> callback) => Confirm(
        Text("GenericConfirmationPopup.LeaveGuild.Header", guildName),
        IsBelowCooldownLevel() ? Text("GenericConfirmationPopup.LeaveGuildLowLevelPlayer")
            : Text("GenericConfirmationPopup.LeaveGuild.Detail", GetDuration(BoardCooldown)),
        callback);

    public bool CanPromote(Guid target) => IsAllowed(target, GuildRankAction.Promote) && !IsSuccession(target);

    public bool CanTransferLeader(Guid target) => IsAllowed(target, GuildRankAction.Promote) && IsSuccession(target);

    public bool CanDemote(Guid target) => IsAllowed(target, GuildRankAction.Demote) && Guild!.GetRank(target) > GuildRank.Member;

    public bool CanKick(Guid target) => IsAllowed(target, GuildRankAction.Kick);

    public bool CanBan(Guid target) => IsAllowed(target, GuildRankAction.Ban);

    public bool CanUnban(Guid target) => IsAllowed(target, GuildRankAction.Unban) && IsEnabled(GameFeature.AllowGuildUnbanning);

    public bool CanAccept() => IsAllowed(Guid.Empty, GuildRankAction.Accept);

    public bool CanEditDetails() => IsEditAllowed(GuildRankAction.EditGuild);

    public bool CanEditOpenState() => IsEditAllowed(GuildRankAction.ToggleOpen);

    public bool CanEditLocation() => IsEditAllowed(GuildRankAction.SetLocation);

    public string GetRankLocalized(Guid id) => Text($"GuildRank.{Guild?.GetRank(id)}");

    public bool HasPendingQuestSeasonEndReward() => GetQuestSeasonEndReward() != null;

    /// <summary>What a clock that was ahead has granted waits until its season is really over.</summary>
    public QuestSeasonEndReward? GetQuestSeasonEndReward() =>
        Guild?.PendingSeasonEndRewards.GetValueOrDefault(Pipeline.PublicId) is { } reward
        && reward.SeasonId != QuestHelpers.GetRunningSeasonId(Ged.Instance, Pipeline.Time) ? reward : null;

    public void ConsumeQuestSeasonEndReward() => Pipeline.ExecuteCommand(new ConsumeQuestSeasonEndRewardCommand(Player));

    private const string BoardCooldown = "Guild.Join.CooldownGuildBoard";

    private static string Text(string key, params object[] arguments) => Localization.Instance.GetText(key, arguments);

    private static string GetDuration(string cooldownKey) => DateTimeHelpers.LocalizeTime(Ged.Instance.GetConfig<long>(cooldownKey));

    private static void Confirm(string title, string message, Action<bool> callback) => PopupManager.Instance.Open<GenericConfirmationPopup>(
        OnTop, popup => popup.Show(Text("GenericConfirmationPopup.Yes"), Text("GenericConfirmationPopup.No"), message, title, callback, hideNoButton: false));

    private bool IsBelowCooldownLevel() => Player.Level < Ged.Instance.GetConfig<int>("Guild.Join.CooldownMinimumPlayerLevel");

    private bool IsAllowed(Guid target, GuildRankAction action) => Guild?.IsActionAllowed(Pipeline.PublicId, target, action, Ranks) == true;

    private bool IsEditAllowed(GuildRankAction action) => Guild?.IsEditActionAllowed(Pipeline.PublicId, action, Ranks) == true;

    /// <summary>A leader who promotes his deputy hands on the guild.</summary>
    private bool IsSuccession(Guid target) => Guild!.IsLeader(Pipeline.PublicId) && Guild.GetRank(target) == GuildRank.CoLeader;
}
