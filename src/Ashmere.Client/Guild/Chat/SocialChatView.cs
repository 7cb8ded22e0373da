/*
 * Feeds the guild's messages into the chat and fits the rest of the view to whether the player is
 * a member. Init moves the handlers to the given controller, and Show refills the feed from the
 * stored messages; later ones arrive singly through Add. UpdateParts switches between the members'
 * parts and the invitation. Two flags are shared: _isShown tells live messages from the refill,
 * and _isRead remembers that the end of the chat was in sight since the last message.
 */
namespace Ashmere.UX;

using Ashmere.Model.Analytics;
using Ashmere.States;
using Korvane.Sdk.Logging;

/// <summary>What members say to each other. Whoever has no guild finds an invitation here.</summary>
public sealed class SocialChatView : SocialViewBase
{
    private const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    private static readonly ILog s_log = LogManager.GetLogger<SocialChatView>();

    private bool _isRead, _isShown;

    public ChatFeed Feed { get; set; } = null!;
    public UiText SeparatorLabel { get; set; } = null!;
    public TextInput SayInput { get; set; } = null!;

    /// <summary>On the flag that a new guild is greeted with.</summary>
    public GuildSymbol Emblem { get; set; } = null!;

    public UiText FoundedLabel { get; set; } = null!;

    /// <summary>Says the same as the group for invitations, as long as there is room for it.</summary>
    public SceneObject FriendsCard { get; set; } = null!;

    /// <summary>The line to write in, for members.</summary>
    public SceneObject BottomInputGroup { get; set; } = null!;

    public SceneObject InviteGroup { get; set; } = null!;
    public SocialChatJoinGuildInvitation Invitation { get; set; } = null!;

    public override void Init(GuildController guildController, PlayerController playerController, PlayerInfoController playerInfoController, InboxController inboxController)
    {
        // Has to come before base.Init, because it takes the handlers off the controller that
        // Guilds still holds.
        Leave();
        base.Init(guildController, playerController, playerInfoController, inboxController);
        guildController.GuildStateChanged += OnGuildStateChanged;
        guildController.Message += Add;
        guildController.GuildCommandExecuted += OnGuildCommandExecuted;
        Show();
    }

    /// <summary>Whoever has been at the end of the chat has read it.</summary>
    public override void OnClose()
    {
        // Marked on closing only, and not if the newest message came in while the player was
        // reading further up.
        if (_isRead && IsInitialized)
            Guilds.MarkAllChatMessagesAsRead();
    }

    public void OnSayClick()
    {
        // Blanks alone count as nothing: "   " is trimmed to length 0 and is not sent.
        var text = SayInput.Text.Trim();
        if (text.Length == 0)
        {
            s_log.Info(() => "Chat message input dismissed (cancelled)");
            return;
        }

        if (Ged.Instance.GetConfig<bool>("Chat.RemoveTags.Enabled"))
            text = TextHelpers.RemoveTags(text);
        // Checked again, since a text may be empty once its tags are gone. Nothing is sent then,
        // but the input is still cleared.
        if (text.Length > 0)
            Guilds.SendChatMessage(text);
        SayInput.Text = "";
        Feed.ScrollToBottom();
    }

    /// <summary>While nobody has said anything, there is more to do elsewhere.</summary>
    public void OnBoardClick() => PopupManager.Instance.Get<MapHUD>(hud => hud.QuestButton.Clicked.Tell());

    /// <summary>A link that brings others straight to this guild's door.</summary>
    public void OnSendInviteClick()
    {
        if (Guilds.Guild is not { } guild)
            return;
        // Such a guild gets an explanation with a single button, and no link is made.
        if (!guild.CanSendInvites)
        {
            PopupManager.Instance.Open<GenericConfirmationPopup>(OnTop, popup => popup.Show(
                Text("GenericConfirmationPopup.Yes"), "", Text("Guild.Invite.Send.Fail.Message.Profane"), Text("Guild.Invite.Send.Fail.Title"), null, hideNoButton: true));
            return;
        }

        var sender = Guilds.Pipeline.PublicId;
        var address = GuildInvitation.Create(Guilds.GuildId, sender, Localization.Instance.CurrentLanguage);
        // A desk has no sheet to share on.
        World.Use<InputService>().Clipboard.Text = $"Please join my group in Zelk:Ashmere! Click here to join: {address}";
        PopupManager.Instance.Open<GenericConfirmationPopup>(OnTop, popup => popup.Show(
            Text("GenericConfirmationPopup.Ok"), "", Text("SocialChatView.InvitationCopied"), Text("SocialChatView.InvitationCopied.Title"), null, hideNoButton: true));
        // Both reports count links that were made and copied, not whether anybody used them.
        ExternalAnalytics.Current.FriendInviteInitiated();
        Guilds.Pipeline.ExecuteCommand(new UniversalAnalyticsCommand(
            "friend_invite_sent", new() { ["GuildId"] = Guilds.GuildId.ToString(), ["SenderId"] = sender.ToString() }));
    }

    protected override void OnCreate()
    {
        Feed.Tapped += OnBubbleTapped;
        SayInput.Ended.Listen(_ =>
        {
            // Input can end in other ways than by Done. Then nothing is sent, and the text stays.
            if (SayInput.Keyboard != KeyboardStatus.Done)
                return;
            OnSayClick();
            // At a desk one goes on writing.
            SayInput.Focus();
        });
    }

    protected override void OnEnable()
    {
        if (!IsInitialized)
            return;
        // Takes over what was marked as read while the view was off, so that those lines no longer
        // count as new.
        Feed.SeenTime = Guilds.LastMessageSeenTime;
        UpdateParts();
    }

    /// <summary>
    /// Once true it stays so when the player scrolls up again; only the next message resets it.
    /// </summary>
    protected override void OnFrame() => _isRead |= Feed.IsAtBottom;

    protected override void OnDestroy() => Leave();

    private static string Text(string key, params object[] arguments) => Localization.Instance.GetText(key, arguments);

    private void Leave()
    {
        // The view can be destroyed without Init ever having run.
        if (!IsInitialized)
            return;
        Guilds.GuildStateChanged -= OnGuildStateChanged;
        Guilds.Message -= Add;
        Guilds.GuildCommandExecuted -= OnGuildCommandExecuted;
    }

    /// <summary>Everything anew.</summary>
    private void Show()
    {
        // Off during the refill, so that Add leaves SeenTime alone and does not redo the separator
        // for each stored message. UpdateParts does that once at the end.
        _isShown = false;
        // Empties the feed, without which the refill would show lines twice.
        Feed.Init(PlayerInfos);
        Feed.SeenTime = Guilds.LastMessageSeenTime;
        Guilds.Messages.ForEach(Add);
        _isShown = true;
        UpdateParts();
    }

    private void UpdateParts()
    {
        // Membership goes by the id. The guild itself is checked on its own below, before emblem
        // and name are read from it.
        var isMember = Guilds.GuildId != Guid.Empty;
        Feed.Owner.Active = BottomInputGroup.Active = isMember;
        InviteGroup.Active = FriendsCard.Active = isMember && World.Use<OutsideServices>().HasOthers && Ged.Instance.GetConfig<bool>("Social.FriendInviteEnabled");
        // Called for members too, since the invitation hides itself when there is a guild id.
        Invitation.Init(Guilds, PlayerInfos);
        if (Guilds.Guild is { } guild)
        {
            Emblem.Set("", guild.SymbolIcon1Id, guild.SymbolIcon2Id, guild.SymbolColor1Id, guild.SymbolColor2Id);
            FoundedLabel.Text = Text("SocialChatView.Founded", Guilds.GuildName);
        }

        UpdateSeparator();
    }

    /// <summary>
    /// Counts lines later than SeenTime: none gives an empty label, one has its own text, and 5 are
    /// put into the text for many.
    /// </summary>
    private void UpdateSeparator() => SeparatorLabel.Text = Feed.NewCount switch
    {
        < 1 => "",
        1 => Text("SocialWidget.Chat.NewMessage"),
        var count => Text("SocialWidget.Chat.NewMessagesCount", count),
    };

    /// <summary>
    /// Drops messages of other brokers once the guild is known, and those of muted players. If the
    /// end of the chat is in sight, SeenTime moves along: from 100, a message of time 120 takes it
    /// to 120 and does not count as new, while one of time 90 leaves it at 100.
    /// </summary>
    private void Add(GuildController.ChatMessage message)
    {
        if (Guilds.Guild != null && message.BrokerId != Guilds.CurrentChatBrokerId)
        {
            s_log.Debug(() => $"Ignoring message to non-guild broker: {message}");
            return;
        }

        if (Player.IsMuted(message.SenderId))
            return;
        // What is said while the player looks on needs no separator.
        if (AtWork && _isShown && Feed.IsAtBottom)
            Feed.SeenTime = long.Max(Feed.SeenTime, message.Message.Time);
        // The next frame sets it again if the end is still in sight.
        _isRead = false;
        Feed.Add(new ChatLine(message));
        if (_isShown)
            UpdateSeparator();
    }

    /// <summary>
    /// A command may have changed the emblem or the name, so the parts are set again, but the feed
    /// is not refilled.
    /// </summary>
    private void OnGuildCommandExecuted(ISharedCommand? command, Guid senderId) => UpdateParts();

    private void OnGuildStateChanged(GuildState state, GuildController controller)
    {
        // Joining and leaving both need a fresh feed. In other states the view stays as it is.
        if (state is GuildState.Normal or GuildState.None)
            Show();
    }

    private void OnBubbleTapped(ChatBubbleBehaviour bubble) => SocialActionPopup.OpenIfValid(Guilds, bubble.Line.SpeakerId, popup => popup.Show(
        Guilds, new PlayerInbox(bubble.Line.SpeakerId, bubble.Line.SpeakerInboxId), bubble.Line.Speaker, didAction =>
        {
            // The widget is refreshed only if the player did something in the popup.
            if (didAction)
                PopupManager.Instance.Get<SocialWidget>(widget => widget.Refresh());
        }));
}
