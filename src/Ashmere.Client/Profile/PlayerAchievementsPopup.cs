namespace Ashmere.UX.Popup;

using Ashmere.States;

/// <summary>What the player has achieved, and what comes next.</summary>
public sealed class PlayerAchievementsPopup : PopupBase
{
    private PlayerInfoController _playerInfos = null!;
    private GuildController? _guilds;

    public MviController Content { get; set; } = null!;

    public void Init(PlayerInfoController playerInfoController, GuildController? guildController)
    {
        (_playerInfos, _guilds) = (playerInfoController, guildController);
        var shown = new AchievementViewModel();
        Content.Bind(shown);
        if (StateManager.Instance.GlobalState?.SocialController is { } achievements)
            achievements.LoadAchievements(shown.Show);
        else
            shown.Show(null);
    }

    public void OnProfileClick() => ProfileTabs.OpenProfile(this, _playerInfos, _guilds);

    public void OnSettingsClick() => ProfileTabs.OpenSettings(this, _playerInfos, _guilds);

    public void OnCloseClick() => PopupManager.Instance.Close(this);
}
