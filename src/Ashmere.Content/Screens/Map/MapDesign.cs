using Ashmere.Content.Environments;
using Ashmere.Map;
using Ashmere.UX.UserInput;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

public sealed class MapDesign : SceneDesign
{
    public override IEnumerable<SceneObject> Build()
    {
        var config = MapAssetHolder.Instance.UXConfig;
        var place = MapPlace.Build(config);
        yield return place;
        var markers = new SceneObject("MapMarkers");
        markers.Add<MapMarkerManager>();
        yield return markers;
        yield return new UiNode("MapControls")
        {
            new Canvas { Mode = CanvasMode.Camera, Camera = place.GetBelow<Camera>(includeInactive: true), SortingOrder = -100 },
            new UiNode("Touch")
            {
                new UiHitArea(),
                new MapControls { AvatarPos = place.Get<MapViewRoot>()!.Center, UXConfig = config },
                new DragTresholdAdjuster { UXConfig = config },
            }.Fill(),
        };
    }
}
