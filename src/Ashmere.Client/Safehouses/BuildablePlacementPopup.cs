namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Korvane.Sdk.UX.Globalization;

/// <summary>The bar below the map while the player finds a place for something: build it here, or think again.</summary>
public sealed class BuildablePlacementPopup : PopupBase
{
    private BuildablePlacementController? _controller;
    private Action? _onOpen, _onClose, _onCancel;
    private BuildablePlacementPopupItem? _words;
    private MapMarkerType _shownObstacle;

    public UiButton BuildButton { get; set; } = null!;
    public UiButton BackButton { get; set; } = null!;
    public UiText TextTitle { get; set; } = null!;
    public UiText TextHint { get; set; } = null!;
    public UiText ButtonLabel { get; set; } = null!;
    public UiText TextUnableToBuild { get; set; } = null!;
    public SceneObject WarningInfo { get; set; } = null!;
    public UiImage Picture { get; set; } = null!;

    /// <summary>Show what kind of thing it is.</summary>
    public UiImage[] KindIcons { get; set; } = [];

    /// <summary>Part of the scene.</summary>
    public List<BuildablePlacementPopupItem> BuildablePlacementPopupItems { get; set; } = [];

    public void Initialize(BuildablePlacementController controller, PlayerModel player, Action? onOpen, Action? onClose, Action? onCancel) =>
        (_controller, _onOpen, _onClose, _onCancel) = (controller, onOpen, onClose, onCancel);

    public override void OnOpen()
    {
        base.OnOpen();
        BuildButton.Clicked.Clear();
        BuildButton.Clicked.Listen(OnBuild);
        BackButton.Clicked.Clear();
        BackButton.Clicked.Listen(OnBack);
        if (_controller == null)
            return;
        var id = _controller.BuildableItem.Id;
        Picture.Sprite = SpriteDefinitions.Instance.Get(id);
        foreach (var icon in KindIcons)
            icon.Sprite = MapAssetHolder.Instance.GetBuildable(id).Icon;
        var type = Ged.Instance.Get<Item>(id).Type;
        _words = BuildablePlacementPopupItems.Find(item => item.PopupItemType == type) ?? _words;
        TextTitle.Text = Localization.Instance.GetText(_words!.titleLocalization);
        TextHint.Text = Localization.Instance.GetText(_words.HintTextId);
        ButtonLabel.Text = Localization.Instance.GetText(_words.ButtonTextId);
        _controller.BuildStatusChanged += OnBuildStatusChanged;
        _controller.UpdateToCenter();
        _controller.StepToFreePlace();
        RefreshUIForBuilding(_controller.IsValidForBuilding);
        _onOpen?.Invoke();
    }

    public override void OnClose()
    {
        base.OnClose();
        if (_controller == null)
            return;
        var isGivenUp = _controller.View != null;
        _controller.CancelBuildableBuilding();
        _controller.BuildStatusChanged -= OnBuildStatusChanged;
        _onClose?.Invoke();
        if (isGivenUp)
            StoryManager.Instance.Event(GameEvent.BuildablePlacementCanceled, null);
    }

    public void OnBack() => PopupManager.Instance.Close<BuildablePlacementPopup>(_ => _onCancel?.Invoke());

    /// <summary>On the way from one obstacle to the next the reason changes.</summary>
    protected override void OnLateFrame()
    {
        if (_controller is { IsValidForBuilding: false } && _controller.Obstacle != _shownObstacle)
            RefreshUIForBuilding(false);
    }

    private void OnBuildStatusChanged(bool valid) => RefreshUIForBuilding(valid);

    private void OnBuild()
    {
        if (!_controller!.BuildBuildable())
            RefreshUIForBuilding(false);
    }

    private void RefreshUIForBuilding(bool valid)
    {
        _shownObstacle = _controller!.Obstacle;
        // When only the answer is missing, another try may help.
        (WarningInfo.Active, BuildButton.Interactable) = (!valid, _shownObstacle == MapMarkerType.None);
        var reason = _words!.warningLocalization;
        if (_shownObstacle == MapMarkerType.None)
            reason = "BuildablePlacementPopup.NoAnswer";
        else if (_shownObstacle.ToString() != _controller.BuildableAssetType.ToString())
            reason = "BuildablePlacementPopup.TooCloseToOther";
        TextUnableToBuild.Text = Localization.Instance.GetText(reason);
    }
}
