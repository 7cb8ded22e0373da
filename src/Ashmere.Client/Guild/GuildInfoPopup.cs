/*
 * Shows one guild and keeps it current while the popup is open. Bind subscribes to the guild
 * controller and calls Refresh, which picks the view model: the player's own guild is shown at
 * once from the controller, another one is asked for by its id and shown when the answer comes.
 * Controller events lead back to Refresh, and OnFrame switches between content and loading
 * indicator. Leave ends the subscriptions and sets _guilds to null, which the other methods take
 * as not bound.
 */
namespace Ashmere.UX.Popup;

/// <summary>One guild: the player's own with all that he may change there, or another one with the way in.</summary>
public sealed class GuildInfoPopup : PopupBase
{
    private const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    private GuildController? _guilds;
    private PlayerInfoController _playerInfos = null!;
    private GuildInfoViewModel? _shown;

    public MviController Controller { get; set; } = null!;

    /// <summary>All that needs the guild's card, and what shows until it comes.</summary>
    public SceneObject Content { get; set; } = null!;

    public SceneObject LoadingProgressIndicator { get; set; } = null!;

    public Guid GuildId { get; private set; }

    public static void Open(Guid guildId, GuildController controller, PlayerInfoController playerInfoController) =>
        PopupManager.Instance.Open<GuildInfoPopup>(OnTop, popup => popup.Bind(guildId, controller, playerInfoController));

    public void Bind(Guid guildId, GuildController controller, PlayerInfoController playerInfoController)
    {
        // Must run before _guilds is replaced, because it unsubscribes from the controller held
        // there; a second Bind would otherwise leave the old one calling this popup.
        Leave();
        (GuildId, _guilds, _playerInfos, _shown) = (guildId, controller, playerInfoController, null);
        controller.GuildCommandExecuted += OnGuildCommandExecuted;
        controller.GuildStateChanged += OnGuildStateChanged;
        Refresh();
    }

    /// <summary>Shows the guild as it is now.</summary>
    public void Refresh()
    {
        if (_guilds == null)
            return;
        if (GuildId == _guilds.GuildId)
        {
            // The player's own guild keeps its view model and is only refreshed; a new one is made
            // when nothing or a public view was shown.
            if (_shown is GuildViewModel own)
                own.Refresh();
            else
                Show(new GuildViewModel(_guilds, _playerInfos));
            return;
        }

        var asked = GuildId;
        _guilds.GetGuildInfoById(asked, (guild, isFound) =>
        {
            // The answer may come after the popup was closed or bound to another guild, and is
            // then ignored.
            if (asked != GuildId || _guilds == null)
                return;
            if (isFound)
                Show(new GuildPublicViewModel(guild!, _guilds, _playerInfos));
            else
                // Nobody would ever answer.
                OnCloseClick();
        });
    }

    public override void OnClose()
    {
        base.OnClose();
        Leave();
    }

    public void OnCloseClick() => PopupManager.Instance.Close(this);

    public void OnSettingsClick() => GuildCreatePopup.Open(_guilds!, newGuild: false);

    protected override void OnFrame()
    {
        // Checked each frame, as the model may finish loading after it was bound; no model yet
        // counts as loading.
        var isLoaded = _shown is { IsLoaded: true };
        Content.Active = isLoaded;
        LoadingProgressIndicator.Active = !isLoaded;
    }

    private void Show(GuildInfoViewModel guild) => Controller.Bind(_shown = guild);

    private void Leave()
    {
        if (_guilds == null)
            return;
        _guilds.GuildCommandExecuted -= OnGuildCommandExecuted;
        _guilds.GuildStateChanged -= OnGuildStateChanged;
        _guilds = null;
    }

    private void OnGuildCommandExecuted(ISharedCommand? command, Guid senderId) => Refresh();

    private void OnGuildStateChanged(GuildState state, GuildController controller)
    {
        // Joined, left or thrown out: what could be done here is another thing now.
        if (state is GuildState.None or GuildState.Normal)
            Refresh();
    }
}
