/*
 * Assembles the map screen: compass, film button, hints, menus, warnings, the navigation bar and
 * the news feed, and hands the parts to one MapHUD. Most parts go on the given canvas; the
 * navigation bar and the feed get canvases of their own beside it, which use the same camera. The
 * order matters, because later parts take earlier ones: the context menu needs the hint's group,
 * the footer needs the ability menu's free roam item, and the foot of the bar needs the footer's
 * strip.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Map;
using static Ashmere.Content.Kit;

public sealed class MapHUDDesign : HudDesign<MapHUD>
{
    protected override MapHUD Design(UiNode canvas)
    {
        var hud = new MapHUD();
        var compass = IconButton(Icons.Compass, round: true);
        hud.MapOrientationButton = compass.Add(new MapOrientationButton { Needle = compass.Find("Icon")! });
        UiNode free = Badge(gain: true), film = IconButton(Icons.Video).With(free).Named("Film");
        PopupDesign.Localized(free, "VideoAdsButton.Free");
        free.Anchor(At.Bottom, At.Middle, 0, 0);
        var timer = TimerChip("").Fit(height: false).Anchor(At.Bottom, At.Top, 0, -8).Free();
        film.Add(timer);
        // The component goes on the Films node, while Root points to the button below it.
        // Switching the button off therefore leaves the component's own node active.
        var films = new VideoAdsButton { Root = film, Button = film.Get<UiButton>()!, FreeBadge = free, Timer = timer, TimerText = timer.GetBelow<UiText>()! };
        canvas.Add(new UiNode("Films") { films, film.Anchor(At.LowerLeft, HudMargin, 240).Does(films.OnVideoAdButtonClicked) }.Fill().Beyond(Yielding.AtFoot));
        hud.VideoAdsButton = films;
        canvas.Add(new UiNode("Tools") { compass.Anchor(At.LowerRight, -HudMargin, 240) }.Fill().Beyond(Yielding.AtFoot));
        var hint = Toast(Icons.ArrowKeys, "", "");
        hint.Find("Icon")!.Rect().Size = new Vector2(88);
        Localized(hint.Find("Title")!, "MapHUD.DesktopHint.Title");
        Localized(hint.Find("Message")!, "MapHUD.DesktopHint.Message");
        hint.Add(new DesktopHint());
        var hintGroup = hint.Add(new UiGroup { TakesInput = false }); // The map below can still be turned.
        canvas.Add(hint.Bottom(128, 398, HudMargin));
        canvas.Add(ContextMenuDesign.Build(hintGroup, out var menu));
        canvas.Add(AbilityMenuDesign.Build(out var abilities, out var tournament));
        // Unlike the bar below it, the strip stays on the map.
        canvas.Add(FreeRoamDesign.Footer(abilities.FreeRoam).Out(out var roaming));
        var warning = Localized(Toast(Icons.Info, "", ""), "MapHUD.LocationInaccurate");
        warning.Add(new UiButton { Clicked = { hud.DissmissInAccurateLocationOverlay } });
        canvas.Add(warning.Size(0, 120).Top(120, 180, HudMargin));
        canvas.Add(Localized(Chip("", Icons.Map, dark: true), "Map.Reading").Fit(height: false).Anchor(At.Top, 0, -114).Hidden().Out(out var reading));
        canvas.Add(new MapReadingSign { Sign = reading });
        canvas.Add(SilenceSign.Create(504, 104, out var silence));
        // Goes beside the canvas and not into it, so the canvas must already have a parent.
        // Navigation.Bar also fills the hud's five place buttons, ButtonGroup and
        // BottomNavigation.
        canvas.Parent!.AddChild(new UiNode("NavigationCanvas")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = canvas.Get<Canvas>()!.Camera }.Out(out var navigation),
            Navigation.Bar(hud),
        });
        if (DebugMenuHelper.HasMenu)
            DeveloperHudDesign.Build(canvas, hud);
        hud.NavigationCanvas = navigation;
        // Lifts the compass by 30 while the free roam strip is active and lowers it by the same 30
        // afterwards.
        compass.Add(new OverStrip { Strip = roaming.Find("Strip")!, Height = 30 });
        // Reads BottomNavigation, which is null until Navigation.Bar has run above, and expects a
        // FreeFoot on the bar.
        hud.BottomNavigation.Get<FreeFoot>()!.Strip = roaming.Find("Strip");
        hud.SpeedIndicator = canvas.Add(new SpeedIndicator());
        (hud.ContextMenu, hud.AbilityMenu, hud.TournamentButton, hud.LocationInaccurateOverlay, hud.ConnectivityIndicator) = (menu, abilities, tournament, warning, silence);
        canvas.Parent.AddChild(new UiNode("FeedCanvas")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = canvas.Get<Canvas>()!.Camera }.Out(out var news),
            CarouselFeedDesign.Build(out var feed),
        });
        (hud.CarouselFeed, hud.FeedCanvas) = (feed, news);
        return hud;
    }
}
