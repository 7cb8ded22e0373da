namespace Ashmere.UX;

using Ashmere.Map;
using Ashmere.States;

/// <summary>
/// Leads to what a sentence names: whoever writes the sentence puts this on a button beside it. There is none while a lesson
/// keeps the player elsewhere, or when nothing of the kind is near.
/// </summary>
/// <param name="TextId">What the button says.</param>
/// <param name="Go">Takes the player there, from the map or from what lies over it.</param>
public sealed record WayTo(string TextId, Action Go)
{
    private static MapController? Map => StoryManager.Instance?.MapController;

    /// <param name="section">Null for what the trader doesn't have now.</param>
    public static WayTo? Shop(ShopProductSection? section) => section == null || !MapHUD.IsOpen(GameFeature.NavigateToShop) ? null
        : new WayTo("FarhavenMap.Button.Shop", () => ShopUtil.GoTo(section.GetTabId(), section.Id));

    /// <summary>To the stalls of that fair, as long as they stand.</summary>
    public static WayTo? Fair(string? eventId) =>
        string.IsNullOrEmpty(eventId) ? null : Shop(ShopHelpers.ShopProductController.SectionList.Find(section => section.EventId == eventId));

    public static WayTo? Inbox() => ToSocial("Way.ToInbox", SocialWidget.SocialMode.Inbox);

    public static WayTo? Guilds() => ToSocial("QuestPopup.Join.Button", SocialWidget.SocialMode.Chat);

    /// <summary>To the nearest chest on the map that isn't empty.</summary>
    public static WayTo? Chest() => ToMarker("Way.Show", MapController.IsChest);

    /// <summary>To the nearest safehouse, or to the plans for one.</summary>
    public static WayTo? Safehouse() => Map == null || !GameFeatureManager.Instance.IsEnabled(GameFeature.Safehouse, tutorialOverrides: true) ? null
        : ToMarker("Way.Show", marker => marker.MarkerType == MapMarkerType.Safehouse)
        ?? new WayTo("MapHud.ContextMenu.Button.Build", () => PopupManager.Instance.Get<MapHUD>(hud => hud.ContextMenu.OpenSafehouseMenu()));

    private static WayTo? ToMarker(string textId, Predicate<MapMarker> isWanted) =>
        Map?.FindNearest(isWanted) == null ? null : new WayTo(textId, () => Map?.ShowNearest(isWanted));

    private static WayTo? ToSocial(string textId, SocialWidget.SocialMode mode) => !MapHUD.IsOpen(GameFeature.NavigateToChat) ? null
        : new WayTo(textId, () =>
        {
            MapHUD.Leave("social");
            PopupManager.Instance.Get<SocialWidget>(widget => widget.DefaultMode = mode);
        });
}
