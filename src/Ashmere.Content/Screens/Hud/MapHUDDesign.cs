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
        var orientation = compass.Add(new MapOrientationButton { Needle = compass.Find("Icon")! });
        canvas.Add(new UiNode("Tools") { compass.Anchor(At.LowerRight, -HudMargin, 240) }.Fill().Beyond(Yielding.AtFoot));
        var warning = Localized(Toast(Icons.Info, "", ""), "MapHUD.LocationInaccurate");
        warning.Add(new UiButton { Clicked = { hud.DissmissInAccurateLocationOverlay } });
        canvas.Add(warning.Size(0, 120).Top(120, 180, HudMargin));
        var hint = Toast(Icons.Steps, "", "");
        Localized(hint.Find("Title")!, "MapHUD.DesktopHint.Title");
        Localized(hint.Find("Message")!, "MapHUD.DesktopHint.Message");
        hint.Add(new DesktopHint());
        hint.Add(new UiGroup { TakesInput = false }); // The map below can still be turned.
        canvas.Add(hint.Bottom(140, 350, HudMargin));
        canvas.Add(Navigation.OnMap(hud.OnCollectionClicked));
        hud.MapOrientationButton = orientation;
        hud.LocationInaccurateOverlay = warning;
        return hud;
    }
}
