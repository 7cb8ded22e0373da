namespace Ashmere.Map;

/// <summary>Shows how the map is turned, and turns it back to the compass. It hides while it has nothing to do.</summary>
public sealed class MapOrientationButton : SceneComponent
{
    private MapController? _controller;
    private UiGroup _canvasGroup = null!;

    /// <summary>What shows the heading.</summary>
    public SceneObject Needle { get; set; } = null!;

    public void Initialize(MapController controller, Action click)
    {
        _controller = controller;
        _canvasGroup = Owner.GetOrAdd<UiGroup>();
        var button = Get<UiButton>()!;
        button.Clicked.Clear();
        button.Clicked.Listen(click);
        if (Get<UiShape>() is { } face)
            face.Enabled = DeviceHelpers.IsMapHUDEnabled();
    }

    protected override void OnLateFrame()
    {
        if (_controller == null)
            return;

        // Where a lesson keeps the map from being turned, nobody could turn it back to what the hand points at. An open panel of news moves other buttons here.
        var hud = PopupManager.Instance.GetFromCache<MapHUD>();
        var show = _controller.GetCamera().GetHeadingMode() == MapHeadingMode.LookAround
            && GameFeatureManager.Instance.IsEnabled(GameFeature.AllowMapOrientationModes, tutorialOverrides: true)
            && hud?.AbilityMenu.FreeRoam.IsFreeRoamCloseToEnd() != true && hud?.CarouselFeed.Controller.IsDarkening != true;
        if (_canvasGroup.Interactable != show)
        {
            _canvasGroup.Alpha = show ? 1 : 0;
            _canvasGroup.Interactable = show;
            _canvasGroup.TakesInput = show;
        }

        Needle.Transform.LocalAngles = new(0, 0, _controller.GetHeading());
    }
}
