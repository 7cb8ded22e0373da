namespace Ashmere.Client.Services;

using Korvane.Sdk.Logging;
using Vexo.Sdk;

/// <summary>
/// Takes in what others leave for the player: it acts on kicks, unbans and answers to his requests, and keeps the rest for
/// him to read.
/// </summary>
public sealed class InboxController
{
    private static readonly ILog s_log = LogManager.GetLogger<InboxController>();

    private readonly CommandPipeline _pipeline;
    private readonly PlayerModel _player;

    /// <summary>Joins the guilds that say yes. Null until there is an inbox.</summary>
    private GuildController? _guildController;

    public InboxController(CommandPipeline pipeline, PlayerModel player)
    {
        _pipeline = pipeline;
        _player = player;
        pipeline.OnSharedModel += OnSharedModel;
        pipeline.ExecuteCommand(new LoadInboxCommand(player));
    }

    /// <summary>With the sender, the inbox, what changed, and whether it was only tidied.</summary>
    public event Action<Guid, InboxModel, InboxChangeType, bool>? InboxChanged;

    /// <summary>Null until it has come.</summary>
    public InboxModel? Inbox { get; private set; }

    /// <summary>What waits to be read, taken, handed out or answered: as much on the way to the guild as on the inbox's own tab.</summary>
    public int CountNotices(GuildController guilds, InventoryLookup inventory)
    {
        var count = guilds.Guild != null && guilds.CanAccept() ? guilds.Guild.PendingRequestCount : 0;
        if (guilds.Guild != null && FeatureUnlock.IsEnabled(_player, Ged.Instance, GameFeature.GuildReward))
            count += inventory.ConsumableGuildRewardItems.Count + CountGifts();
        return Inbox is not { } inbox ? count
            : count + inbox.GuildKickNotifications.Count + inbox.GuildBanNotifications.Count + inbox.GuildUnbanNotifications.Count
                + (inbox.InactivityNotification.IsValid ? 1 : 0) + inbox.SafehouseRewards.Count;
    }

    /// <summary>What the player can take. Gifts that have run out stay there unseen until he takes others, as the clock may be wrong.</summary>
    public int CountGifts()
    {
        var count = 0;
        if (Inbox?.GuildRewardNotifications is { } gifts)
            foreach (var gift in gifts)
                if (gift.GuildId == _player.GuildId && !gift.HasExpired(_pipeline.Time))
                    count++;
        return count;
    }

    public void ClearKickNotifications()
    {
        if (Inbox is { GuildKickNotifications.Count: > 0 })
            _pipeline.ExecuteCommand(new ClearKickNotificationsCommand(_player));
    }

    public void ClearBanNotifications()
    {
        if (Inbox is { GuildBanNotifications.Count: > 0 })
            _pipeline.ExecuteCommand(new ClearBanNotificationsCommand(_player));
    }

    public void ClearUnbanNotification(Guid guildId)
    {
        if (Inbox is { GuildUnbanNotifications.Count: > 0 })
            _pipeline.ExecuteCommand(new ClearUnbanNotificationCommand(_player, guildId));
    }

    public void ClearInactivityNotifications()
    {
        if (Inbox is { InactivityNotification.IsValid: true })
            _pipeline.ExecuteCommand(new ClearInactivityNotificationsCommand(_player));
    }

    public void ConsumeGuildKicks()
    {
        if (Inbox is { GuildKicks.Count: > 0 } or { Inactivity.IsValid: true })
            _pipeline.ExecuteCommand(new ConsumeGuildKicksCommand(_player, Inbox.GuildKicks));
    }

    public void ConsumeGuildUnbans()
    {
        if (Inbox is { GuildUnbans.Count: > 0 } && SocialHelpers.IsGuildUnbanningEnabled(_player, Ged.Instance))
            _pipeline.ExecuteCommand(new ConsumeGuildUnbansCommand(_player, Inbox.GuildUnbans));
    }

    /// <summary>Joins the guilds that have let the player in, and forgets the requests that others have refused.</summary>
    public void ProcessJoinRequestResponses(GuildController guildController)
    {
        var processed = 0;
        var isFree = _player.GuildId == Guid.Empty;
        foreach (var response in Inbox!.GuildResponses.Where(response => !response.Processed).ToList())
        {
            // On his way into a guild, nobody knows yet whether he will belong to it. Other answers wait.
            if (guildController.GuildState is GuildState.Creating or GuildState.Joining)
                break;
            var guildId = response.GuildId;
            var refusal = !response.Accepted ? "Join request rejected for joining guild "
                : !isFree ? "Ignoring accepted join request for joining guild "
                : Inbox.GuildKicks.Exists(kick => kick.GuildId == guildId) ? "Player kicked or banned after request, ignoring accepted join request for joining guild "
                : null;
            s_log.Info(() => $"{refusal ?? "Guild join request accepted, joining guild "}{guildId}...");
            if (refusal == null)
                guildController.JoinOpenGuild(guildId, "");
            else
                guildController.CancelJoinRequest(guildId, playerCancelled: false);
            _pipeline.ExecuteCommand(new ProcessGuildResponseCommand(_player, guildId));
            processed++;
        }

        if (processed > 0)
            s_log.Debug(() => $"{processed} guild join request responses processed.");
        ConsumeGuildKicks();
        ConsumeGuildUnbans();
    }

    /// <summary>A frame routine that looks for answers as soon as there is an inbox. From then on they are taken as they come.</summary>
    public IEnumerator CoProcessJoinRequestResponses(GuildController guildController)
    {
        while (Inbox == null)
            yield return null;
        _guildController = guildController;
        guildController.JoinFailed += _ => ProcessJoinRequestResponses();
        guildController.GuildStateChanged += (state, _) =>
        {
            if (state == GuildState.Normal)
                ProcessJoinRequestResponses();
        };
        ProcessJoinRequestResponses();
    }

    private static (InboxChangeType Type, bool IsClean) Classify(ISharedCommand? command) => command switch
    {
        RejectJoinRequestSharedCommand or CancelRequestJoinGuildSharedCommand => (InboxChangeType.GuildRequests, false),
        ClearKickNotificationsSharedCommand => (InboxChangeType.Kicks, true),
        ClearBanNotificationsSharedCommand => (InboxChangeType.Ban, true),
        ClearUnbanNotificationSharedCommand => (InboxChangeType.Unban, true),
        ClearInactivityNotificationsSharedCommand => (InboxChangeType.Inactivity, true),
        GuildRewardConsumeNotificationsSharedCommand or GuildRewardClearNotificationsSharedCommand or GeneralExpirationSharedCommand =>
            (InboxChangeType.GuildReward, false),
        _ => (InboxChangeType.All, false),
    };

    /// <summary>Guilds may open in the middle of a session. Until then answers wait.</summary>
    private void ProcessJoinRequestResponses()
    {
        if (_guildController != null && SocialHelpers.IsGuildJoinEnabled(_player, Ged.Instance))
            _guildController.ProcessJoinRequestResponses();
    }

    private void OnSharedModel(Guid id, SharedModel? model)
    {
        // It may be delivered again, and only the latest copy follows what happens.
        if (model is not InboxModel inbox || inbox == Inbox)
            return;
        if (Inbox != null)
            _pipeline.UnregisterOnSharedCommandExecuted(Inbox, OnSharedCommandExecuted);
        Inbox = inbox;
        if (_player.InboxId == Guid.Empty)
        {
            s_log.Debug(() => "Inbox created");
            _pipeline.ExecuteCommand(new SetInboxCommand(_player, id));
        }

        _pipeline.RegisterOnSharedCommandExecuted(inbox, OnSharedCommandExecuted);
    }

    private void OnSharedCommandExecuted(Guid senderId, ISharedCommand? command)
    {
        (var type, var isClean) = Classify(command);
        ConsumeGuildKicks();
        ConsumeGuildUnbans();
        if (command is AddGuildResponseSharedCommand)
            ProcessJoinRequestResponses();
        InboxChanged?.Invoke(senderId, Inbox!, type, isClean);
    }
}
