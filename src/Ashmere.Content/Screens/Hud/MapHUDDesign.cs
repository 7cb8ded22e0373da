using Ashmere.Map;
using Ashmere.UX;
using Korvane.Engine;
using static Ashmere.Content.Kit;

namespace Ashmere.Content.Screens;

public sealed class MapHUDDesign : HudDesign<MapHUD>
{
    protected override MapHUD Design(UiNode canvas)
    {
        var hud = new MapHUD();
        var compass = IconButton(Icons.Compass, round: true);
        hud.MapOrientationButton = compass.Add(new MapOrientationButton { Needle = compass.Find("Icon")! });
        canvas.Add(new UiNode("Tools") { compass.Anchor(At.LowerRight, -HudMargin, 240) }.Fill().Beyond(Yielding.AtFoot));
        UiNode unread = Badge(), fresh = Badge("!", gain: true);
        UiNode news = IconButton(Icons.News).With(unread).Named("News"), offer = IconButton(Icons.Tag).With(fresh).Named("Offer");
        hud.NewsButton = news.Add(new NewsButton { Badge = unread, BadgeLabel = unread.Get<Badge>()!.Label! });
        // Beside its button, which hides.
        canvas.Add(new UiNode("OfferWatch") { new OfferButton { Content = offer, Badge = fresh }.Out(out OfferButton offers) });
        hud.OfferButton = offers;
        news.Does(hud.NewsButton.OnClick);
        offer.Does(hud.OfferButton.OnClick);
        var hint = Toast(Icons.Steps, "", "");
        Localized(hint.Find("Title")!, "MapHUD.DesktopHint.Title");
        Localized(hint.Find("Message")!, "MapHUD.DesktopHint.Message");
        hint.Add(new DesktopHint());
        UiGroup hintGroup = hint.Add(new UiGroup { TakesInput = false }); // The map below can still be turned.
        canvas.Add(hint.Bottom(140, 350, HudMargin));
        canvas.Add(ContextMenuDesign.Build(hintGroup, out ContextMenu menu));
        canvas.Add(AbilityMenuDesign.Build(out AbilityMenuController abilities, out List<MapDoor> doors, news, offer));
        hud.Doors = doors;
        var warning = Localized(Toast(Icons.Info, "", ""), "MapHUD.LocationInaccurate");
        warning.Add(new UiButton { Clicked = { hud.DissmissInAccurateLocationOverlay } });
        canvas.Add(warning.Size(0, 120).Top(120, 180, HudMargin));
        canvas.Add(Silence(out ConnectivityIndicator silence));
        canvas.Parent!.AddChild(new UiNode("NavigationCanvas")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = canvas.Get<Canvas>()!.Camera }.Out(out Canvas navigation),
            FreeRoamDesign.Footer(abilities.FreeRoam).Out(out UiNode roaming),
            Navigation.Bar(hud),
        });
        hud.NavigationCanvas = navigation;
        compass.Add(new OverStrip { Strip = roaming.Find("Strip")!, Height = 30 });
        hud.SpeedIndicator = canvas.Add(new SpeedIndicator());
        (hud.ContextMenu, hud.AbilityMenu, hud.LocationInaccurateOverlay, hud.ConnectivityIndicator) = (menu, abilities, warning, silence);
        return hud;
    }

    /// <summary>A crossed globe: nobody answers.</summary>
    private static UiNode Silence(out ConnectivityIndicator indicator)
    {
        UiNode sign = new UiNode("Silence")
        {
            new UiShape { Color = Colors.Rot, Corners = 18, TakesInput = false },
            Icon(Icons.Globe, 44, Colors.White).Anchor(At.Middle),
            new UiNode("Bar") { new UiShape { Color = Colors.White, Corners = 4, Ring = 4, RingColor = Colors.Rot, TakesInput = false } }.Size(60, 7).Anchor(At.Middle).Out(out UiNode bar),
        }.Size(72, 56).Anchor(At.UpperLeft, 504, -104);
        bar.Transform.LocalAngles = new(0, 0, 45);
        return new UiNode("Connectivity") { (indicator = new ConnectivityIndicator { IndicatorRoot = sign }), sign }.Fill();
    }
}
