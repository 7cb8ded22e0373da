using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Model.Content;
using Ashmere.States;
using Ashmere.StoryEngine;
using Korvane.Engine;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX;

/// <summary>What lies over the map alone.</summary>
public sealed class MapHUD : PopupBase
{
    private static bool s_ignoreLocationInaccurate;

    public SceneObject LocationInaccurateOverlay { get; set; } = null!;

    public MapOrientationButton MapOrientationButton { get; set; } = null!;

    public void Initialize(MapController controller)
    {
        MapOrientationButton.Initialize(controller, controller.SetRealWorldHeadingMode);
        if (!DeviceHelpers.IsMapHUDEnabled())
            Owner.Active = false;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        StoryManager.Instance.Event(GameEvent.MapHUDOpened, null);
    }

    public override void OnFocus() => RemapCanvasCameras();

    public void OnCollectionClicked() => StateManager.Instance.ApplyStateTransition("inventory");

    public void EnableMap() => MapOrientationButton.Owner.Active = true;

    public void DisableMap() => MapOrientationButton.Owner.Active = false;

    /// <summary>Warns of a poor fix until the player has waved it away.</summary>
    public void OnLocationChanged(LocationServiceStatus status, LocationInfo location) => LocationInaccurateOverlay.Active =
        !s_ignoreLocationInaccurate
        && location.horizontalAccuracy > Ged.Instance.GetConfig<int>("Map.Location.LocationInaccurateIndicatorThresholdMeters")
        && PopupManager.Instance.GetOpenPopupCount() == 0;

    public void DissmissInAccurateLocationOverlay()
    {
        LocationInaccurateOverlay.Active = false;
        s_ignoreLocationInaccurate = true;
    }

    protected override void OnStart() => LocationInaccurateOverlay.Active = false;
}
