namespace Ashmere.UX;

using Ashmere.Map;
using Ashmere.States;
using Korvane.Sdk.Math;

/// <summary>What lies over the map alone: the ways to all other screens, and what the player can do where he stands.</summary>
public sealed partial class MapHUD : PopupBase
{
    private const float FadeSeconds = 0.5f;
    private const int Order = 50, OverTopBar = 150;

    private static bool s_ignoreLocationInaccurate;

    private readonly AnimatedFloat _carouselFeedShowAnimated = new(1, 1, 0), _abilityShowAnimated = new(1, 1, 0);
    private bool _carouselFeedOpening = true, _abilityMenuOpening = true, _isCarouselFeedEnabled;

    public SceneObject LocationInaccurateOverlay { get; set; } = null!;

    public ConnectivityIndicator ConnectivityIndicator { get; set; } = null!;

    public SpeedIndicator SpeedIndicator { get; set; } = null!;

    public MapOrientationButton MapOrientationButton { get; set; } = null!;

    public AshCarouselFeedController CarouselFeed { get; set; } = null!;

    public Canvas FeedCanvas { get; set; } = null!;

    public VideoAdsButton VideoAdsButton { get; set; } = null!;

    public ContextMenu ContextMenu { get; set; } = null!;

    public AbilityMenuController AbilityMenu { get; set; } = null!;

    /// <summary>Nothing covers the map.</summary>
    private static bool IsMapFocused => PopupManager.Instance.GetOpenPopupCount() == 0 && MapViewState.FocusedView;

    public void Initialize(GlobalState globalState, MapController controller)
    {
        (_globalState, _controller) = (globalState, controller);
        MapOrientationButton.Initialize(controller, controller.SetRealWorldHeadingMode);
        InitializeNavigation(globalState);
        ConnectivityIndicator.SetPipeline(globalState.Pipeline);
        CarouselFeed.Initialize(
            globalState.Pipeline, globalState.Player!, globalState.PromoItemController, globalState.PurchaseManager,
            globalState.QuestsAndBattlePassController, globalState.NewsItemController);
        VideoAdsButton.Initialize(globalState.VideoAdsController);
        SpeedIndicator.Initialize(globalState.SpeedController, globalState.LocationService);
        AbilityMenu.Bike.Initialize(globalState.Pipeline, globalState.Player!);
        AbilityMenu.RallyFlag.Init(globalState.Pipeline, globalState.Player!, globalState.GuildController, globalState.PlayerInfoController!, controller);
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
        // When the player's place is found again, he may be on another page.
        if (_page is not { State: PopupState.Open })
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
        GameFeatureManager.Instance.OnFeatureChange += OnFeatureChange;
        OnFeatureChange();
        StoryManager.Instance.GameEventListeners += OnGameEvent;
        PopupManager.Instance.PopupOpened += OnPopupOpened;
        PopupManager.Instance.PostPopupCameraDisabled += OnPopUpCameraDisabled;
    }

    protected override void OnDisable()
    {
        GameFeatureManager.Instance?.OnFeatureChange -= OnFeatureChange;
        StoryManager.Instance.GameEventListeners -= OnGameEvent;
        PopupManager.Instance.PopupOpened -= OnPopupOpened;
        PopupManager.Instance.PostPopupCameraDisabled -= OnPopUpCameraDisabled;
    }

    protected override void OnFrame()
    {
        // An ability's panel is as wide as the map.
        FadeCarouselFeed(IsMapFocused && !AbilityMenu.IsMenuOpen() && _isCarouselFeedEnabled && !StoryManager.Instance.HasOngoingTutorial());
        FadeAbilityMenu(IsMapFocused);
        VideoAdsButton.SwitchVisibility(IsMapFocused && ContextMenu.MenuState != ContextMenuState.Hidden);
        PlaceNavigation();
    }

    private void OnFeatureChange() => _isCarouselFeedEnabled = GameFeatureManager.Instance.IsEnabled(GameFeature.CarouselFeed, true);

    private void FadeCarouselFeed(bool show)
    {
        if (!show && CarouselFeed.Controller is { IsSingleOpenOrOpening: true } feed && !feed.IsAnimating())
            feed.CloseAllImmediate();
        Fade(CarouselFeed.RootCanvasGroup, _carouselFeedShowAnimated, show, ref _carouselFeedOpening);
        // An open panel darkens the bar at the top, too, but not the one at the foot.
        var open = CarouselFeed.Controller.IsDarkening;
        FeedCanvas.SortingOrder = open ? OverTopBar : Order;
        // A page that opened while something else was open, as the question for the player's place, lies higher than others.
        NavigationCanvas.SortingOrder = open ? OverTopBar + 1 : Order + (_page is { Visible: true } ? _page.SortingOrder : 0);
    }

    private void FadeAbilityMenu(bool show) => AbilityMenu.VisibilityProgress = Fade(AbilityMenu.RootCanvasGroup, _abilityShowAnimated, show, ref _abilityMenuOpening);

    private static float Fade(UiGroup group, AnimatedFloat value, bool show, ref bool opening)
    {
        var shown = value.GetValue();
        if (show != opening)
        {
            opening = show;
            value.ResetPositions(show ? 0 : 1, show ? 1 : 0, FadeSeconds);
        }

        group.Alpha = shown;
        group.TakesInput = show && shown > 0.999f;
        return shown;
    }

    private void OnPopUpCameraDisabled(Camera camera)
    {
        if (CanvasDefs.Exists(definition => definition.Canvas?.Camera is not { } own || own == camera))
            RemapCanvasCameras();
    }
}
