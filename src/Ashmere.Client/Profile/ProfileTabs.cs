namespace Ashmere.UX.Popup;

/// <summary>Leads from one of the player's pages to another. The one before closes once the other is there.</summary>
public static class ProfileTabs
{
    private const PopupManager.OpenFlags OnTop = PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive;

    public static void OpenProfile(PopupBase from, PlayerInfoController playerInfos, GuildController? guilds) =>
        Open<PlayerProfilePopup>(from, popup => popup.Init(playerInfos.Pipeline.PublicId, playerInfos, guilds, isReadonly: false));

    public static void OpenSettings(PopupBase from, PlayerInfoController playerInfos, GuildController? guilds) =>
        Open<PlayerEditPopup>(from, popup => popup.Init(playerInfos, guilds));

    public static void OpenAchievements(PopupBase from, PlayerInfoController playerInfos, GuildController? guilds) =>
        Open<PlayerAchievementsPopup>(from, popup => popup.Init(playerInfos, guilds));

    private static void Open<T>(PopupBase from, Action<T> initialize) where T : PopupBase => PopupManager.Instance.Open<T>(OnTop, popup =>
    {
        initialize(popup);
        PopupManager.Instance.Close(from);
    });
}
