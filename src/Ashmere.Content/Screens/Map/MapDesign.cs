/*
 * Builds the map scene around one camera. MapPlace makes the place, and the camera found inside it
 * then serves both canvases and the marker manager. The signs at order -90 take no input, while
 * the touch area lies in the canvas at -100.
 */
namespace Ashmere.Content.Screens;

using Ashmere.Map;
using Ashmere.UX.UserInput;

public sealed class MapDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        var config = MapAssetHolder.Instance.UXConfig;
        var place = MapPlace.Build(config);
        yield return place;
        // Inactive objects are searched as well, so the camera may start switched off.
        var eye = place.GetBelow<Camera>(includeInactive: true)!;
        var signs = new UiNode("Signs").Fill();
        yield return new UiNode("MapSigns") { new Canvas { Mode = CanvasMode.Camera, Camera = eye, SortingOrder = -90, TakesInput = false }, signs };
        yield return Node("MapMarkers", new MapMarkerManager { MapCamera = eye.Get<MapCamera>()!, MapHUDRoot = signs });
        yield return new UiNode("MapControls")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = eye, SortingOrder = -100 },
            new UiNode("Touch")
            {
                new UiHitArea(),
                new MapControls { AvatarPos = place.Get<MapViewRoot>()!.Center, UXConfig = config },
                new DragTresholdAdjuster { UXConfig = config },
            }.Fill().Beyond(),
        };
    }
}
