namespace Ashmere.UX;

/// <summary>What lies behind one tab of the <see cref="SocialWidget"/>.</summary>
public abstract class SocialViewBase : SceneComponent
{
    public SocialWidget.SocialMode Mode { get; set; }

    /// <inheritdoc cref="SocialWidget.HiddenInTutorialGuild"/>
    public List<SceneObject> HiddenInTutorialGuild { get; set; } = [];

    public bool IsInitialized => Guilds != null;

    protected GuildController Guilds { get; private set; } = null!;

    protected PlayerInfoController PlayerInfos { get; private set; } = null!;

    protected InboxController Inbox { get; private set; } = null!;

    protected PlayerModel Player { get; private set; } = null!;

    /// <summary>Before the view first shows, and again whenever the player has changed what it shows.</summary>
    public virtual void Init(GuildController guildController, PlayerController playerController, PlayerInfoController playerInfoController, InboxController inboxController) =>
        (Guilds, Player, PlayerInfos, Inbox) = (guildController, playerController.Player, playerInfoController, inboxController);

    public virtual void OnClose()
    {
    }

    public virtual void OnFocus()
    {
    }

    public void UpdateTutorialGuildVisibility(bool isTutorialGuild) =>
        HiddenInTutorialGuild.ForEach(hidden => hidden.Active = !isTutorialGuild && Owner.Active);
}
