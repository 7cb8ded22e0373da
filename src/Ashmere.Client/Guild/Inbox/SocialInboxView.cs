namespace Ashmere.UX;

/// <summary>The cards of the inbox, made anew whenever something about them changes.</summary>
public sealed class SocialInboxView : SocialViewBase
{
    private SocialInboxViewModel? _notices;
    private PlayerController _player = null!;
    private bool _isStale;

    public MviController Controller { get; set; } = null!;

    public override void Init(GuildController guildController, PlayerController playerController, PlayerInfoController playerInfoController, InboxController inboxController)
    {
        if (_notices != null)
            return;
        base.Init(guildController, playerController, playerInfoController, inboxController);
        _player = playerController;
        _notices = new SocialInboxViewModel(guildController, playerController, playerInfoController, inboxController);
        guildController.GuildCommandExecuted += OnGuildCommandExecuted;
        guildController.GuildStateChanged += OnGuildStateChanged;
        inboxController.InboxChanged += OnInboxChanged;
        playerController.InventoryLookup.OnGuildRewardItemsChanged += MarkStale;
        guildController.Pipeline.OnCommandExecuted += OnCommandExecuted;
        Controller.Bind(_notices);
        MarkStale();
    }

    public override void OnFocus() => MarkStale();

    protected override void OnEnable() => MarkStale();

    protected override void OnFrame()
    {
        if (_isStale)
            _notices?.Refresh();
        else
            _notices?.UpdateTimes();
        _isStale = false;
    }

    protected override void OnDestroy()
    {
        if (_notices == null)
            return;
        Guilds.GuildCommandExecuted -= OnGuildCommandExecuted;
        Guilds.GuildStateChanged -= OnGuildStateChanged;
        Inbox.InboxChanged -= OnInboxChanged;
        _player.InventoryLookup.OnGuildRewardItemsChanged -= MarkStale;
        Guilds.Pipeline.OnCommandExecuted -= OnCommandExecuted;
    }

    /// <summary>Several things change in one frame, and each of them only once.</summary>
    private void MarkStale() => _isStale = true;

    private void OnGuildCommandExecuted(ISharedCommand? command, Guid senderId) => MarkStale();

    private void OnGuildStateChanged(GuildState state, GuildController controller) => MarkStale();

    private void OnInboxChanged(Guid senderId, InboxModel inbox, InboxChangeType type, bool isClean) => MarkStale();

    private void OnCommandExecuted(IModelCommand command)
    {
        if (command is GuildRewardReceiveGachaTrustedCommand && AtWork && Player.AwardedRewards.Count > 0)
            PopupManager.Instance.Open<RewardPopup>(PopupManager.OpenFlags.SortOnTop, popup => popup.Initialize(
                Guilds.Pipeline, Player, () => PopupManager.Instance.Get<MainHUD>(hud => hud.ToggleTopHUD(false, false, false)), RewardPopupType.Basic, collectAllRewards: false));
    }
}
