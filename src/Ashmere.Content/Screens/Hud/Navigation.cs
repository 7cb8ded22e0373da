using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>The ways between the map and the pages that cover it. Each page has the bar at its foot.</summary>
internal static class Navigation
{
    public static UiNode OnMap(Action cards) => Bar(1, cards, null);

    public static UiNode OnCards(Action map) => Bar(0, null, map);

    private static UiNode Bar(int active, Action? cards, Action? map)
    {
        const float width = 208;
        UiNode bar = Kit.BottomNavigation(active, (Icons.Cards, "CardsTab"), (Icons.Map, "MapTab"));
        bar.Get<UiRow>()!.Align = At.Bottom;
        Set("CardsTab", "ButtonTray.Collection", cards);
        Set("MapTab", "ButtonTray.Map", map);
        return bar;

        void Set(string name, string textId, Action? go)
        {
            SceneObject place = bar.Find(name)!;
            PopupDesign.Localized(place, textId);
            (place.Rect().Grow, place.Rect().Width) = (0, width);
            if (go != null)
                place.Does(go);
        }
    }
}
