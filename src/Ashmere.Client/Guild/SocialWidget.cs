namespace Ashmere.UX.Popup;

using Ashmere.GuildQuest;
using Ashmere.States;

/// <summary>
/// All that players have to do with guilds, one view behind each tab. It is made once in a session and opens where it was
/// left.
/// </summary>
public sealed class SocialWidget : PopupBase
{
    private GuildController? _guilds;
    private GuildQuestController _quests = null!;
    private PlayerController _player = null!;
    private PlayerInfoController _playerInfos = null!;
    private InboxController _inbox = null!;
    private FrameRoutine? _boardCheck;

    public enum SocialMode
    {
        None = 0,
        Chat = 1,
        Search = 2,
        News = 3,
        Inbox = 4,
    }

    public event Action<SocialMode>? SocialModeChanged;

    public SocialMode DefaultMode { get; set; } = SocialMode.Chat;

    public List<SocialViewBase> Views { get; set; } = [];

    /// <summary>What the player sees of his guild, if he has one.</summary>
    public SceneObject Header { get; set; } = null!;

    /// <summary>Stands in the header's place for players without a guild.</summary>
    public SceneObject Strangers { get; set; } = null!;

    public UiText GuildNameLabel { get; set; } = null!;
    public UiText GuildTagLabel { get; set; } = null!;
    public GuildSymbol Symbol { get; set; } = null!;
    public SocialLoadingIndicator LoadingIndicator { get; set; } = null!;
    public InboxBadge InboxBadge { get; set; } = null!;

    /// <summary>The tutorial's guild has no use for them.</summary>
    public List<SceneObject> HiddenInTutorialGuild { get; set; } = [];

    public void Init(
        GuildController guildController, GuildQuestController guildQuestController, PlayerController playerController,
        PlayerInfoController playerInfoController, InboxController inboxController)
    {
        if (_guilds != null)
            throw new InvalidOperationException("SocialWidget is already initialized.");
        (_guilds, _quests, _player, _playerInfos, _inbox) = (guildController, guildQuestController, playerController, playerInfoController, inboxController);
        LoadingIndicator.Init(guildController);
        InboxBadge.Init(guildController, playerController, inboxController);
        foreach (var view in Views.Where(view => view.IsInitialized))
            Initialize(view);
        UpdateHeader();
        guildController.GuildStateChanged += OnGuildStateChanged;
        guildController.GuildCommandExecuted += OnGuildCommandExecuted;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        ChangeMode(DefaultMode);
        var player = _player.Player;
        if (SocialHelpers.AreGuildsEnabled(player, Ged.Instance) && (player.GuildId != Guid.Empty || SocialHelpers.IsGuildJoinEnabled(player, Ged.Instance)))
        {
            StoryManager.Instance.Event(GameEvent.SocialWidgetOpened, null);
            _boardCheck = StartRoutine(CheckBoard());
        }
        else
        {
            PopupManager.Instance.Open<FeatureDisabledPopup>(
                PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive,
                popup => popup.Init(FeatureDisabledPopupMode.Social, player, showContinueButton: false, onCloseCallBack: null));
        }
    }

    public override void OnFocus() => ReFocus();

    public override void OnClose()
    {
        base.OnClose();
        _boardCheck?.Stop();
        Views.ForEach(view => view.OnClose());
    }

    public void ReFocus()
    {
        foreach (var view in Views.Where(view => view is { IsInitialized: true, AtWork: true }))
            view.OnFocus();
    }

    /// <summary>Shows the views of the mode, and those that belong to none.</summary>
    public void ChangeMode(SocialMode mode)
    {
        foreach (var view in Views)
        {
            var isShown = view.Mode == mode || view.Mode == SocialMode.None;
            if (isShown && !view.IsInitialized)
                Initialize(view);
            view.Owner.Active = isShown;
            if (!isShown || view.Mode == SocialMode.None)
                continue;
            DefaultMode = mode;
            SocialModeChanged?.Invoke(mode);
        }

        StoryManager.Instance.Event(mode == SocialMode.Chat ? GameEvent.SocialWidgetChatModeEntered : GameEvent.SocialWidgetChatModeExited, null);
        UpdateTutorialGuildVisibility();
    }

    /// <summary>The player did something that changes what the present view shows.</summary>
    public void Refresh()
    {
        foreach (var view in Views.Where(view => view.Mode == DefaultMode))
            Initialize(view);
    }

    public void OnGuildInfoClick()
    {
        if (_guilds!.GuildId != Guid.Empty)
            GuildInfoPopup.Open(_guilds.GuildId, _guilds, _playerInfos);
    }

    public void OnCloseClick() => StateManager.Instance.ApplyStateTransition("close");

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (_guilds == null)
            return;
        _guilds.GuildStateChanged -= OnGuildStateChanged;
        _guilds.GuildCommandExecuted -= OnGuildCommandExecuted;
    }

    /// <summary>Members who only talk keep the board's weeks going, too.</summary>
    private IEnumerator CheckBoard()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            if (_guilds!.GuildId != Guid.Empty && !_guilds.IsTutorialGuild())
                _quests.CheckBoardAndSeasonState();
        }
    }

    private void Initialize(SocialViewBase view) => view.Init(_guilds!, _player, _playerInfos, _inbox);

    private void OnGuildCommandExecuted(ISharedCommand? command, Guid senderId) => UpdateHeader();

    private void OnGuildStateChanged(GuildState state, GuildController controller)
    {
        if (state is not (GuildState.None or GuildState.Loading or GuildState.Normal))
            return;
        UpdateHeader();
        UpdateTutorialGuildVisibility();
        if (state == GuildState.None && DefaultMode != SocialMode.Chat)
            ChangeMode(SocialMode.Chat);
    }

    private void UpdateTutorialGuildVisibility()
    {
        var isTutorial = _guilds!.IsTutorialGuild();
        HiddenInTutorialGuild.ForEach(hidden => hidden.Active = !isTutorial);
        foreach (var view in Views.Where(view => view.IsInitialized))
            view.UpdateTutorialGuildVisibility(isTutorial);
    }

    private void UpdateHeader()
    {
        Header.Active = _guilds!.GuildId != Guid.Empty;
        Strangers.Active = !Header.Active;
        var name = _guilds.GuildName;
        GuildNameLabel.Text = _guilds.IsTutorialGuild() ? Localization.Instance.GetText(name) : name;
        Symbol.Owner.Active = GuildTagLabel.Owner.Active = _guilds.Guild != null;
        if (_guilds.Guild is not { } guild)
            return;
        Symbol.Set("", guild.SymbolIcon1Id, guild.SymbolIcon2Id, guild.SymbolColor1Id, guild.SymbolColor2Id);
        GuildTagLabel.Text = $"({DiscoveryClientHelper.GetFilteredTag(guild, _guilds.Pipeline.PublicId, _guilds.GuildId, Ged.Instance.GuildRank!)})";
    }
}
