namespace Ashmere.UX;

using Ashmere.Map;
using Ashmere.States;
using Korvane.Sdk.Math;

/// <summary>What the player can do where he stands. A button beside him opens it.</summary>
public sealed partial class ContextMenu : SceneComponent
{
    private const float OpenSeconds = 0.36f;

    private readonly AnimatedFloat _opening = new(0, 0, OpenSeconds);
    private PlayerController _playerController = null!;
    private MapController? _controller;
    private ContextMenuViewModel? _viewModel;

    public MviController Controller { get; set; } = null!;

    public UiButton ContextMenuButton { get; set; } = null!;

    public UiGroup MenuCanvasGroup { get; set; } = null!;

    public UiButton SafehouseButton { get; set; } = null!;

    public UiButton RallyFlagButton { get; set; } = null!;

    public UiButton BaitButton { get; set; } = null!;

    public UiButton BackpackButton { get; set; } = null!;

    public UiButton FarhavenMapButton { get; set; } = null!;

    public ContextMenuState MenuState { get; private set; } = ContextMenuState.Minimized;

    /// <summary>How far it has opened, from 0 to 1.</summary>
    public float Openness { get; private set; }

    /// <summary>The pixel on which the avatar stands. Null before there is a map.</summary>
    public Vector2? AvatarPlace => _controller?.GetAvatarPlace();

    /// <summary>Whether a finger on that pixel would mean something on the map.</summary>
    public bool IsMarkerAt(Vector2 pixel) => _controller?.IsMarkerAt(pixel) == true;

    /// <summary>Whether a survivor who follows the player stands there.</summary>
    public bool IsFollowerAt(Vector2 pixel) => _controller?.IsFollowerAt(pixel) == true;

    /// <summary>Whether it would touch the sign of a marker.</summary>
    public bool IsSignAt(Vector2 pixel) => _controller?.IsSignAt(pixel) == true;

    /// <summary>Hides the signs of the map between these pixels for this frame.</summary>
    public void CoverSigns(Vector2 lower, Vector2 upper) => _controller?.CoverSigns(lower, upper);

    private static bool IsMenuEnabled => IsEnabled(GameFeature.AvatarContextMenu);

    public void Initialize(PlayerController playerController, MapController controller)
    {
        (_playerController, _controller) = (playerController, controller);
        _viewModel = new ContextMenuViewModel(playerController, controller, new FarhavenMapViewModel(playerController, controller), this);
        Controller.Bind(_viewModel);
    }

    public void Hide() => Show(ContextMenuState.Hidden);

    public void Minimize()
    {
        // A lesson may have begun while it was open.
        if (!IsMenuEnabled && MenuState != ContextMenuState.Maximized)
            return;
        Show(ContextMenuState.Minimized);
        StoryManager.Instance.Event(GameEvent.ContextMenuClosed, null);
        if (_viewModel == null)
            return;
        CloseFarhavenMapTooltip();
        _viewModel.IsRallyFlagTooltipOpen = false;
    }

    public void Maximize()
    {
        if (!IsMenuEnabled)
            return;
        AbilityMenuController.Instance?.CloseAll();
        Show(ContextMenuState.Maximized);
        StoryManager.Instance.Event(GameEvent.ContextMenuOpened, null);
    }

    public void OnContextMenuButtonClicked()
    {
        if (_controller == null || !MapState.MasterMapState || !_opening.IsFinished)
            return;
        if (MenuState == ContextMenuState.Maximized)
        {
            Minimize();
        }
        else if (MenuState == ContextMenuState.Minimized)
        {
            _controller.CloseMapPopups();
            // The menu needs the avatar in the middle.
            _controller.GetCamera().ResetMove();
            Maximize();
        }
    }

    protected override void OnCreate()
    {
        ContextMenuButton.Clicked.Listen(OnContextMenuButtonClicked);
        SafehouseButton.Clicked.Listen(OpenSafehouseMenu);
        RallyFlagButton.Clicked.Listen(OpenRallyFlagMenu);
        BaitButton.Clicked.Listen(OpenBaitMenu);
        BackpackButton.Clicked.Listen(OpenBackpack);
        FarhavenMapButton.Clicked.Listen(OnFarhavenMapButtonClicked);
        Hide();
    }

    protected override void OnFrame()
    {
        Openness = _opening.GetValue();
        // Beside the sheet of a marker only the bar answers.
        ContextMenuButton.Owner.Active = MenuState != ContextMenuState.Hidden && _controller?.IsDetailsViewOpen() != true;
        // Whoever walks on has something else in mind.
        if (MenuState == ContextMenuState.Maximized && World.Use<DesktopPlace>().Step != Vector2.Zero)
            Minimize();
    }

    private static bool IsEnabled(GameFeature feature) => GameFeatureManager.Instance.IsEnabled(feature, true);

    private void Show(ContextMenuState state)
    {
        MenuState = state;
        var open = state == ContextMenuState.Maximized;
        MenuCanvasGroup.Interactable = MenuCanvasGroup.TakesInput = open;
        if (_opening.End > 0 != open)
            _opening.ResetPositions(Openness, open ? 1 : 0, -1);
    }
}
