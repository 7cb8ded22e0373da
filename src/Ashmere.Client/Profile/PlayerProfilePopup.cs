namespace Ashmere.UX.Popup;

/// <summary>Who somebody is and what he has done. The player changes his face and his name here.</summary>
public sealed class PlayerProfilePopup : PopupBase
{
    private const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    private GuildController? _guilds;
    private PlayerProfileViewModel? _viewModel;
    private Guid _guildId;

    public MviController Content { get; set; } = null!;

    public PlayerProfileEditAvatarPanel EditAvatarPanel { get; set; } = null!;

    public PlayerInfoController Controller { get; private set; } = null!;

    /// <param name="id">The player to show.</param>
    /// <param name="playerInfoController">Knows him.</param>
    /// <param name="guildController">Knows his guild. A preview has none.</param>
    /// <param name="isReadonly">Whether the player only looks, also at himself.</param>
    public void Init(Guid id, PlayerInfoController playerInfoController, GuildController? guildController, bool isReadonly)
    {
        (Controller, _guilds, _guildId) = (playerInfoController, guildController, Guid.Empty);
        var isOwn = id == playerInfoController.Pipeline.PublicId;
        var shown = _viewModel = new PlayerProfileViewModel(playerInfoController.Player, playerInfoController.Pipeline) { IsMyPlayer = isOwn && !isReadonly };
        EditAvatarPanel.Close();
        if (isOwn)
            playerInfoController.FullStats.UpdateStats();
        Content.Bind(shown);
        playerInfoController.FullStats.GetPlayerInfo(id, stats =>
        {
            shown.SetupStats(stats);
            if (shown == _viewModel && shown.HasMissingContent)
                TellOfMissingContent();
        });
        playerInfoController.GetPortrait(id, (_, info) => ShowPlayer(shown, id, info));
    }

    public void OnCloseClick()
    {
        PopupManager.Instance.Close<PlayerProfilePopup>();
        PopupManager.Instance.Close<PlayerEditPopup>();
        PopupManager.Instance.Close<PlayerAchievementsPopup>();
    }

    public void OnSettingsClick() => ProfileTabs.OpenSettings(this, Controller, _guilds);

    public void OnAchievementsClick() => ProfileTabs.OpenAchievements(this, Controller, _guilds);

    public void OnGuildClick()
    {
        if (_guildId != Guid.Empty && _guilds is { } guilds)
            PopupManager.Instance.Open<GuildInfoPopup>(OnTop, popup => popup.Bind(_guildId, guilds, Controller));
    }

    public void OnAvatarEditClick() => EditAvatarPanel.Open(Controller);

    public override void OnOpen()
    {
        base.OnOpen();
        Controller?.PlayerInfoChanged += OnPlayerInfoChanged;
    }

    public override void OnClose()
    {
        base.OnClose();
        Controller?.PlayerInfoChanged -= OnPlayerInfoChanged;
    }

    /// <summary>Another face or name.</summary>
    private void OnPlayerInfoChanged(PlayerInfoDiscovery info)
    {
        if (_viewModel is { IsMyPlayer: true } own)
            own.SetPlayerInfoDiscovery(info);
    }

    private void ShowPlayer(PlayerProfileViewModel shown, Guid id, PlayerInfoDiscovery info)
    {
        shown.SetPlayerInfoDiscovery(info);
        if (info.GuildId == Guid.Empty || _guilds is not { } guilds)
        {
            shown.SetGuild(null, "");
            return;
        }

        guilds.GetGuildInfoById(info.GuildId, (guild, isFound) =>
        {
            // Whoever has left may still say otherwise.
            if (!isFound || guild?.MemberRanks.ContainsKey(id) != true)
            {
                shown.SetGuild(null, "");
                return;
            }

            _guildId = shown == _viewModel ? info.GuildId : _guildId;
            shown.SetGuild(guild, DiscoveryClientHelper.GetFilteredName(guild, info.GuildId == guilds.GuildId && guilds.CanEditDetails()));
        });
    }

    private void TellOfMissingContent() => PopupManager.Instance.Open<FeatureDisabledPopup>(
        OnTop, popup => popup.Init(FeatureDisabledPopupMode.MissingContent, Controller.Player, showContinueButton: true, () => PopupManager.Instance.Close<PlayerProfilePopup>()));
}
