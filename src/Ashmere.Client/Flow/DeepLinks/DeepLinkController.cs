namespace Ashmere.States;

using System.Globalization;
using Korvane.Sdk.Core;
using Korvane.Sdk.Logging;

/// <summary>
/// Does what links such as "ashmere://helpshift/openfaqs" ask for. Those that lead to a screen wait until the player is on
/// the map and looks at nothing else.
/// </summary>
public sealed partial class DeepLinkController
{
    private static readonly ILog s_log = LogManager.GetLogger<DeepLinkController>();

    private readonly GuildController _guilds;
    private readonly PlayerInfoController _playerInfos;
    private readonly PlayerModel _player;
    private readonly DeepLinkDispatcher _dispatcher;
    private bool _mapHUDOpened;

    public DeepLinkController(GuildController guildController, PlayerInfoController playerInfoController)
    {
        (_guilds, _playerInfos, _player) = (guildController, playerInfoController, playerInfoController.Player);
        _dispatcher = FrameRoutineRunner.Instance.Owner.GetOrAdd<DeepLinkDispatcher>();
        _dispatcher.DeepLinkReceived += DeepLinkReceived;
        PopupManager.Instance.PopupOpened += OnPopupOpened;
        PopupManager.Instance.PopupClosed += OnPopupClosed;
        RecoverGuildInvite();
    }

    /// <summary>The links that wait for the map, in the order of their arrival.</summary>
    public List<string> PendingDeeplinks { get; } = [];

    public void DeepLinkReceived(string url)
    {
        s_log.Info(() => $"Deep link received: '{url}'");
        var pieces = url.Split([':', '/'], StringSplitOptions.RemoveEmptyEntries);
        switch (pieces)
        {
            case [_, "shop" or "guildchallenges" or "news" or "guild", ..] when !CanShowDeeplink():
                s_log.Warn(() => $"Cannot show deeplink with URL: {url} since not on map");
                PendingDeeplinks.Add(url);
                break;
            case [_, "shop", .. var place]:
                OpenShop(place.ElementAtOrDefault(0) ?? "", place.ElementAtOrDefault(1) ?? "");
                break;
            case [_, "news", .. var place] when place.Length is 1 or 2:
                OpenNews(place[^1], byIndex: place.Length == 1);
                break;
            case [_, "guildchallenges", ..]:
                StateManager.Instance.ApplyStateTransition("quests");
                break;
            case [_, "guild", "invite", var guild, var inviter] when Guid.TryParse(guild, out var guildId) && Guid.TryParse(inviter, out var inviterId):
                ReceiveGuildInvite(url, guildId, inviterId);
                break;
            // As members send it to their friends.
            case [_, _, GuildInvitation.Page, var question] when GuildInvitation.TryRead(question, out var guildId, out var inviterId):
                ReceiveGuildInvite(url, guildId, inviterId);
                break;
            case [_, "helpshift", "openfaq", "faqid", var section, ..]:
                HelpshiftManager.Instance.ShowSingleFAQ(section, [], _player);
                break;
            case [_, "helpshift", "openfaqs", ..]:
                HelpshiftManager.Instance.ShowFAQs(_player);
                break;
            case [_, "helpshift", "showconversation", .. var about]:
                HelpshiftManager.Instance.ShowConversation(_player, about is [var type, var feature] ? (type, feature) : null);
                break;
        }
    }

    private static void OpenShop(string tab, string section)
    {
        if (!MapHUD.IsOpen(GameFeature.NavigateToShop))
            return;
        MapHUD.Leave("shop");
        PopupManager.Instance.Get<ShopPopup>(shop => shop.SetShopSectionToAutoScroll(tab, section));
    }

    private static void OpenNews(string name, bool byIndex) => PopupManager.Instance.Get<MapHUD>(hud => hud.CarouselFeed.OpenNews(byIndex
        ? news => news.Index.ToString(CultureInfo.InvariantCulture) == name
        : news => news.Id.Equals(name, StringComparison.OrdinalIgnoreCase)));

    /// <summary>Tries the oldest link that waits. One that still can't be shown goes to the end.</summary>
    public void ShowPendingDeepLink()
    {
        DeepLinkReceived(PendingDeeplinks[0]);
        PendingDeeplinks.RemoveAt(0);
    }

    public bool CanShowDeeplink() => _mapHUDOpened && PopupManager.Instance.FindTopmostPopup() == null;

    public void Uninit()
    {
        if (!_dispatcher.Destroyed)
            _dispatcher.DeepLinkReceived -= DeepLinkReceived;

        PopupManager.Instance.PopupOpened -= OnPopupOpened;
        PopupManager.Instance.PopupClosed -= OnPopupClosed;
        PendingDeeplinks.Clear();
    }

    private void OnPopupOpened(PopupBase popup) => _mapHUDOpened |= popup is MapHUD;

    private void OnPopupClosed(PopupBase popup) => _mapHUDOpened &= popup is not MapHUD;
}
