/*
 * Looks for one guild to suggest to a player who has none, and hands the outcome to the view
 * model. Init ties it to a guild controller and shows or hides it by the guild id; becoming active
 * starts Search, which ends in OnFound.
 */
namespace Ashmere.UX;

using Korvane.Sdk.Logging;

/// <summary>Proposes a guild to players without one, or to found their own where there is none.</summary>
public sealed class SocialChatJoinGuildInvitation : SceneComponent
{
    private static readonly ILog s_log = LogManager.GetLogger<SocialChatJoinGuildInvitation>();

    private GuildController? _guilds;
    private PlayerInfoController _playerInfos = null!;
    private JoinGuildInvitationViewModel _invitation = new();

    public MviController Controller { get; set; } = null!;

    public void Init(GuildController guildController, PlayerInfoController playerInfoController)
    {
        // Init is called again at each update of the chat view, so handlers and view model are
        // renewed only for another controller.
        var isNew = _guilds != guildController;
        if (isNew)
        {
            // Used here to take the handlers off the former controller. The first time there is
            // none, and it returns at once.
            OnDestroy();
            (_guilds, _playerInfos) = (guildController, playerInfoController);
            guildController.GuildStateChanged += OnGuildStateChanged;
            guildController.JoinFailed += OnJoinFailed;
            Controller.Bind(_invitation = new JoinGuildInvitationViewModel());
        }

        var isShown = guildController.GuildId == Guid.Empty;
        // Read before Active is set: an owner that was active already is not enabled anew, and
        // then Init has to search.
        var wasShown = AtWork;
        Owner.Active = isShown;
        // Becoming active searches by itself.
        if (isShown && isNew && wasShown)
            Search();
        _invitation.MarkDirty();
    }

    public void OnSearchButtonClicked() => PopupManager.Instance.Get<SocialWidget>(widget => widget.ChangeMode(SocialWidget.SocialMode.Search));

    public void OnGuildCreateButtonClicked() => GuildCreatePopup.Open(_guilds!, newGuild: true);

    protected override void OnEnable()
    {
        // Without a controller there is nothing to search with, and Init sees to the search later.
        if (_guilds != null)
            Search();
    }

    protected override void OnDestroy()
    {
        if (_guilds == null)
            return;
        _guilds.GuildStateChanged -= OnGuildStateChanged;
        _guilds.JoinFailed -= OnJoinFailed;
    }

    private void Search()
    {
        // Clears the last suggestion, and keeps "nothing found" from showing while the search
        // runs.
        _invitation.Show(null, isSearching: true);
        StartRoutine(GameFeatureManager.Instance.IsEnabled(GameFeature.GuildDiscoveryQuery, tutorialOverrides: true)
            ? _guilds!.DiscoverSingleGuild(OnFound)
            : _guilds!.CoSingleGuildDiscovery(OnFound, "default_search"));
    }

    private void OnFound(GuildDiscovery? guild)
    {
        // Both null and an excluded guild count as nothing found.
        if (guild is not { Excluded: false })
        {
            s_log.Info(() => "Unable to find a guild to suggest.");
            _invitation.Show(null, isSearching: false);
            return;
        }

        _invitation.Show(new GuildSearchItem(guild, _guilds!, _playerInfos), isSearching: false);
    }

    private void OnGuildStateChanged(GuildState state, GuildController controller)
    {
        // Only a visible invitation leads on to the chat, so that a hidden one does not change the
        // widget's mode.
        if (state == GuildState.Normal && AtWork)
            PopupManager.Instance.Get<SocialWidget>(widget => widget.ChangeMode(SocialWidget.SocialMode.Chat));
        _invitation.MarkDirty();
    }

    private void OnJoinFailed(Guid guildId)
    {
        if (AtWork)
            GuildController.ShowGuildIsFull(PopupManager.OpenFlags.Default);
    }
}
