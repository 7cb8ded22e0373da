namespace Ashmere.UX;

/// <summary>What waits for the player: notices and gifts of his own inbox, requests to his guild, and what he can hand out.</summary>
public sealed class SocialInboxViewModel(GuildController guilds, PlayerController player, PlayerInfoController playerInfos, InboxController inbox) : ViewModelBase
{
    /// <summary>Gifts for which the members are being looked up.</summary>
    private readonly HashSet<string> _onTheirWay = [];

    public List<InboxNotice> Notices { get; private set; } = [];

    public bool IsEmpty => Notices.Count == 0;

    public bool HasGuild => guilds.GuildId != Guid.Empty;

    private CommandPipeline Pipeline => guilds.Pipeline;

    private PlayerModel Player => player.Player;

    public void Refresh()
    {
        Notices = [.. GetNews(), .. GetRequests(), .. GetSafehouseRewards(), .. GetGuildRewards()];
        UpdateTimes();
        MarkDirty();
    }

    public void UpdateTimes()
    {
        foreach (var notice in Notices.Where(notice => notice.Expires > 0))
            notice.TimeLeft = Text("GuildReward.SendGuildReward.Expires", DateTimeHelpers.LocalizeTime(long.Max(0, notice.Expires - Pipeline.Time)));
    }

    public override void Event(string action, object? item, MviBindingBase? sender)
    {
        if (action == "Act")
            ((InboxNotice)item!).Act();
    }

    private static string Text(string key, params object[] arguments) => Localization.Instance.GetText(key, arguments);

    private IEnumerable<InboxNotice> GetNews()
    {
        if (inbox.Inbox is not { } all)
            yield break;
        if (all.GuildKickNotifications is [var kick, ..])
            yield return News("Kick", kick.GuildId, InboxNotice.NoticeKind.Shut, inbox.ClearKickNotifications);
        if (all.GuildBanNotifications is [var ban, ..])
            yield return News("Ban", ban.GuildId, InboxNotice.NoticeKind.Shut, inbox.ClearBanNotifications);
        if (all.GuildUnbanNotifications is [var unban, ..])
            yield return News("Unban", unban.GuildId, InboxNotice.NoticeKind.Unban, () => inbox.ClearUnbanNotification(unban.GuildId));
        if (all.InactivityNotification is { IsValid: true } away)
            yield return News(
                away.Handling == InactiveGuildMemberHandling.Kick ? "Autokick" : "Demote", away.GuildId, InboxNotice.NoticeKind.Shut, inbox.ClearInactivityNotifications);
    }

    private InboxNotice News(string what, Guid guildId, InboxNotice.NoticeKind kind, Action act)
    {
        var notice = new InboxNotice(kind, act) { Title = Text($"{what}Notification.Title"), Button = Text($"{what}Notification.Ok") };
        guilds.GetGuildInfoById(guildId, (guild, isFound) =>
        {
            if (!isFound)
                return;
            notice.Body = Text($"{what}Notification.Message", DiscoveryClientHelper.GetFilteredName(guild!, canEditDetails: false));
            MarkDirty();
        });
        return notice;
    }

    private IEnumerable<InboxNotice> GetRequests()
    {
        if (guilds.Guild is not { PendingRequestCount: > 0 and var count } guild)
            yield break;
        var notice = new InboxNotice(InboxNotice.NoticeKind.Requests, () => Popup.GuildInfoPopup.Open(guilds.GuildId, guilds, playerInfos))
        {
            Title = count == 1
                ? Text("ChatInboxJoinRequestPending.SingleAnonymousJoinRequestPending")
                : Text("ChatInboxJoinRequestPending.MultipleAnonymousJoinRequestsPending", count),
            Button = Text("GuildSearchItem.ViewGuildButton.Label"),
        };
        playerInfos.GetPortrait(guild.PendingRequests.MaxBy(request => request.Value.Time).Key, (portrait, info) =>
        {
            var name = DiscoveryClientHelper.GetFilteredName(info, isSelf: false);
            notice.Picture = portrait.Icon;
            notice.Title = count == 1
                ? Text("ChatInboxJoinRequestPending.PlayerHasRequestedToJoinYourGroup", name)
                : Text("ChatInboxJoinRequestPending.PlayerAndOthersHaveRequestedToJoinYourGroup", name, count - 1);
            MarkDirty();
        });
        yield return notice;
    }

    private IEnumerable<InboxNotice> GetSafehouseRewards()
    {
        foreach (var reward in inbox.Inbox?.SafehouseRewards ?? [])
        {
            var notice = new InboxNotice(
                InboxNotice.NoticeKind.Safehouse, () => Pipeline.ExecuteCommand(new ConsumeInboxSafehouseRewardCommand(Player, Player.InboxId, reward.Id!)))
            {
                Category = Text("InboxSafehouseReward.CategorySafehouseUpgrade"),
                Body = Describe(""),
                Button = Text("GenericAmount", reward.Amount),
                Reward = SpriteDefinitions.Instance.GetSmallIcon(reward.ItemId),
            };
            playerInfos.GetPortrait(reward.SenderId, (_, info) =>
            {
                notice.Body = Describe(DiscoveryClientHelper.GetFilteredName(info, info == Player.Info));
                MarkDirty();
            });
            yield return notice;

            string Describe(string sender) => Text("InboxSafehouseReward.SafehouseAtLocationUpgradedByPlayer", TextHelpers.Escape(reward.SenderLocation), sender).TrimStart();
        }
    }

    private IEnumerable<InboxNotice> GetGuildRewards()
    {
        if (guilds.Guild == null || !FeatureUnlock.IsEnabled(Player, Ged.Instance, GameFeature.GuildReward))
            yield break;
        foreach (var item in player.InventoryLookup.ConsumableGuildRewardItems)
            yield return new InboxNotice(InboxNotice.NoticeKind.ToGive, () => Give(item.Id))
            {
                Title = Text($"{item.Id}.Name"),
                Body = Text($"{item.Id}.TooltipText"),
                Button = Text("SocialInboxView.Give"),
                Picture = SpriteDefinitions.Instance.Get(item.Id),
                Expires = Player.ItemExpirations?.GetValueOrDefault(item.Id)?.Keys.FirstOrDefault(time => time > Pipeline.Time) ?? 0,
            };
        if (inbox.CountGifts() > 0)
            yield return new InboxNotice(InboxNotice.NoticeKind.Gift, TakeGifts)
            {
                Title = Text("SocialInboxView.Gift"),
                Button = Text("SocialInboxView.Collect"),
            };
    }

    /// <summary>Those that have run out go first, or the player would ask for them, too.</summary>
    private void TakeGifts()
    {
        Pipeline.ExecuteCommand(new GeneralExpirationCommand(Player, GeneralExpirationFlags.GuildReward));
        Pipeline.ExecuteCommand(new GuildRewardConsumeNotificationsCommand(Player));
    }

    /// <summary>One at a time, however often the button is tapped while the members are looked up.</summary>
    private void Give(string itemId)
    {
        if (guilds.Guild is not { } guild || !_onTheirWay.Add(itemId))
            return;
        var canSenderClaim = Ged.Instance.Get<GuildReward>(itemId).CanSenderClaim;
        playerInfos.GetPlayerInfos([.. guild.Members.Keys.Where(id => canSenderClaim || !guilds.IsCurrentPlayer(id))], (_, infos) =>
        {
            _onTheirWay.Remove(itemId);
            Pipeline.ExecuteCommand(new GuildRewardConsumeItemCommand(
                Player, itemId, [.. infos.Where(info => info.InboxId != Guid.Empty).Select(info => new PlayerInbox(info.PlayerId, info.InboxId)).Distinct()]));
        });
    }
}
