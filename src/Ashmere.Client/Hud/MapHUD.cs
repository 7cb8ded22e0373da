using Ashmere.Client.Services;
using Ashmere.Map;
using Ashmere.Model.Content;
using Ashmere.States;
using Ashmere.StoryEngine;
using Korvane.Engine;
using Korvane.Sdk.Math;
using Korvane.Sdk.UX.Popup;

namespace Ashmere.UX;

/// <summary>What lies over the map alone: the ways to all other screens, and what the player can do where he stands.</summary>
public sealed partial class MapHUD : PopupBase
{
    private const float c_fadeSeconds = 0.5f;

    private static bool s_ignoreLocationInaccurate;

    private readonly AnimatedFloat _abilityShowAnimated = new(1, 1, 0);
    private bool _abilityMenuOpening = true;

    public SceneObject LocationInaccurateOverlay { get; set; } = null!;

    public ConnectivityIndicator ConnectivityIndicator { get; set; } = null!;

    public SpeedIndicator SpeedIndicator { get; set; } = null!;

    public MapOrientationButton MapOrientationButton { get; set; } = null!;

    public NewsButton NewsButton { get; set; } = null!;

    public OfferButton OfferButton { get; set; } = null!;

    public ContextMenu ContextMenu { get; set; } = null!;

    public AbilityMenuController AbilityMenu { get; set; } = null!;

    /// <summary>Nothing covers the map.</summary>
    private static bool IsMapFocused => PopupManager.Instance.GetOpenPopupCount() == 0 && MapViewState.FocusedView;

    public void Initialize(GlobalState globalState, MapController controller)
    {
        MapOrientationButton.Initialize(controller, controller.SetRealWorldHeadingMode);
        InitializeNavigation(globalState);
        ConnectivityIndicator.SetPipeline(globalState.Pipeline);
        NewsButton.Initialize(globalState.NewsItemController);
        OfferButton.Initialize(globalState);
        SpeedIndicator.Initialize(globalState.SpeedController, globalState.LocationService);
        AbilityMenu.FreeRoam.Initialize(globalState.Pipeline, globalState.Player!, controller);
        ContextMenu.Initialize(globalState.PlayerController, controller);
        ContextMenu.Minimize();
        ContextMenu.Owner.Active = true;
        if (!DeviceHelpers.IsMapHUDEnabled())
            Owner.Active = false;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        StoryManager.Instance.Event(GameEvent.MapHUDOpened, null);
    }

    public override void OnFocus() => RemapCanvasCameras();

    public void EnableMap()
    {
        ContextMenu.Owner.Active = true;
        ContextMenu.Minimize();
        ButtonGroup.ToggleButton(MapButton);
        AbilityMenu.Owner.Active = MapOrientationButton.Owner.Active = true;
        ShowBottomElements(GameFeatureManager.Instance.IsEnabled(GameFeature.MasterNavigationUI, true));
    }

    public void DisableMap() => ContextMenu.Owner.Active = AbilityMenu.Owner.Active = MapOrientationButton.Owner.Active = false;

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

    protected override void OnStart()
    {
        LocationInaccurateOverlay.Active = false;
        StartNavigation();
    }

    protected override void OnEnable()
    {
        StoryManager.Instance.GameEventListeners += OnGameEvent;
        PopupManager.Instance.PopupOpened += OnPopupOpened;
        PopupManager.Instance.PostPopupCameraDisabled += OnPopUpCameraDisabled;
    }

    protected override void OnDisable()
    {
        StoryManager.Instance.GameEventListeners -= OnGameEvent;
        PopupManager.Instance.PopupOpened -= OnPopupOpened;
        PopupManager.Instance.PostPopupCameraDisabled -= OnPopUpCameraDisabled;
    }

    protected override void OnFrame()
    {
        FadeAbilityMenu(IsMapFocused);
        PlaceNavigation();
    }

    private void FadeAbilityMenu(bool show)
    {
        float shown = _abilityShowAnimated.GetValue();
        if (show != _abilityMenuOpening)
        {
            _abilityMenuOpening = show;
            _abilityShowAnimated.ResetPositions(show ? 0 : 1, show ? 1 : 0, c_fadeSeconds);
        }

        AbilityMenu.RootCanvasGroup.Alpha = AbilityMenu.VisibilityProgress = shown;
        AbilityMenu.RootCanvasGroup.Interactable = AbilityMenu.RootCanvasGroup.TakesInput = show && shown > 0.999f;
    }

    private void OnPopUpCameraDisabled(Camera camera)
    {
        if (CanvasDefs.Exists(definition => definition.Canvas?.Camera is not { } own || own == camera))
            RemapCanvasCameras();
    }
}
