namespace Ashmere.UX;

using Ashmere.Model.Map;

/// <summary>The bar at the top: who the player is, and what he has.</summary>
public sealed class MainHUD : PopupBase
{
    private PlayerModel _player = null!;
    private PlayerInfoController? _playerInfoController;

    public SceneObject TopHud { get; set; } = null!;

    public UiText PlayerNameLabel { get; set; } = null!;

    public UiText PlayerLevelIndicator { get; set; } = null!;

    public PlayerPortrait PlayerPortrait { get; set; } = null!;

    /// <summary>Counts, on the way to the settings, what the help desk has answered.</summary>
    public SceneObject SupportNotification { get; set; } = null!;

    public UiText SupportNotificationLabel { get; set; } = null!;

    /// <summary>What of the way to the next level is done.</summary>
    public CurrencyHUD PlayerLevelHud { get; set; } = null!;

    /// <summary>Says so in place of the bar.</summary>
    public SceneObject HighestLevel { get; set; } = null!;

    public List<CurrencyHUD> CurrencyHuds { get; set; } = [];

    public SurvivorCounterHUD SurvivorHUD { get; set; } = null!;

    public override void OnLanguageChanged()
    {
        CurrencyHuds.ForEach(hud => hud.WriteAnew());
        // Who hasn't named himself is "You".
        if (_playerInfoController != null)
            UpdatePortrait();
    }

    public void Initialize(PlayerModel player, PlayerInfoController playerInfoController, CommandPipeline pipeline)
    {
        _player = player;
        _playerInfoController = playerInfoController;
        playerInfoController.PlayerInfoChanged += OnPlayerInfoChanged;
        UpdatePortrait();
        RefreshLevelHud();
        if (player.GetItem(CurrencyHelpers.XP) is { } experience)
            experience.AmountChanged += OnPlayerXPChanged;

        CurrencyHuds.ForEach(hud => hud.Init(player, pipeline));
        SurvivorHUD.Init(pipeline, player);
        HelpshiftManager.Instance.NotificationsChanged += UpdateSupportNotification;
        UpdateSupportNotification(HelpshiftManager.Instance.NumberNotifications);
        if (!DeviceHelpers.IsMapHUDEnabled())
            Owner.Active = false;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        StoryManager.Instance.Event(GameEvent.MainHUDOpened, null);
    }

    /// <summary>The counter of that item, or null.</summary>
    public CurrencyHUD? GetHUD(string itemId) =>
        PlayerLevelHud is { Owner.Active: true } level && level.CurrencyId == itemId ? level : CurrencyHuds.Find(hud => hud.CurrencyId == itemId);

    /// <summary>Where things fly that the player puts into his bag.</summary>
    public Vector2 GetPlayerViewportPos() =>
        new CoordinateTransformations().GetViewportPoint(PlayerPortrait.Owner.Rect(), Owner.GetBelow<Canvas>()!, 0.5f, 0.5f);

    /// <summary>Lets all counters wait, such as for loot that is still on its way.</summary>
    public void PauseRefreshing(float pauseSeconds)
    {
        PlayerLevelHud.PauseRefreshing(pauseSeconds);
        CurrencyHuds.ForEach(hud => hud.PauseRefreshing(pauseSeconds));
    }

    public void ToggleTopHUD(bool showCurrencies, bool showSurvivorCounter, bool isPvp)
    {
        TopHud.Active = showCurrencies;
        SurvivorHUD.Owner.Active = showSurvivorCounter;
    }

    /// <summary>Whoever is about to rescue somebody learns that nobody else can come along.</summary>
    public void OnEncounterOpened(MissionPoint mission)
    {
        if (MissionSubtype.IsRescue(mission.MissionSubtype?.Id) && _player.GetCurrentRescueeCount() >= _player.GetTotalRescueeCount(Ged.Instance))
            SurvivorHUD.ShowTooltip();
    }

    public void HideSurvivorTooltip() => SurvivorHUD.HideTooltip(true);

    public void UpdatePortrait() => _playerInfoController!.GetPortrait(_playerInfoController.Pipeline.PublicId, (portrait, info) =>
    {
        PlayerPortrait.Init(portrait.Icon, portrait.BGColor);
        PlayerNameLabel.Text = info.PlayerName == null ? PlayerInfoController.UnknownName : DiscoveryClientHelper.GetFilteredName(info, isSelf: true);
    });

    public void RefreshLevelHud()
    {
        PlayerLevelIndicator.Text = _player.Level.ToString();
        var milestone = _player.GetNextXPMilestone(Ged.Instance);
        (PlayerLevelHud.Owner.Active, HighestLevel.Active) = (milestone > 0, milestone == 0);
        if (milestone > 0)
            PlayerLevelHud.Refresh(_player.GetXP(), milestone);
    }

    public void OnPlayerButtonClicked()
    {
        // Whoever looks for a place to build must not lose it over his settings.
        if (PopupManager.Instance.IsOpen<BuildablePlacementPopup>())
            return;
        PopupManager.Instance.Open<PlayerEditPopup>(
            PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup => popup.Init(_playerInfoController!, StoryManager.Instance.GlobalState?.GuildController));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (_playerInfoController == null)
            return;

        _playerInfoController.PlayerInfoChanged -= OnPlayerInfoChanged;
        HelpshiftManager.Instance?.NotificationsChanged -= UpdateSupportNotification;
        if (_player.GetItem(CurrencyHelpers.XP) is { } experience)
            experience.AmountChanged -= OnPlayerXPChanged;
    }

    private void UpdateSupportNotification(int count)
    {
        SupportNotification.Active = count > 0;
        SupportNotificationLabel.Text = count.ToString();
    }

    private void OnPlayerInfoChanged(PlayerInfoDiscovery info) => UpdatePortrait();

    private void OnPlayerXPChanged(ItemModel item, int amount) => RefreshLevelHud();
}
