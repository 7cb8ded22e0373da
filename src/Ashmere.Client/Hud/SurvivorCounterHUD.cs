namespace Ashmere.UX;

/// <summary>How many survivors follow the player, and how many more can.</summary>
public sealed class SurvivorCounterHUD : SceneComponent
{
    private SurvivorCounterViewModel? _viewModel;

    public MviController Controller { get; set; } = null!;

    /// <summary>Behind the tooltip's title, when nobody else can come along.</summary>
    public Color FullRescueeColor { get; set; }

    public Color BackgroundColor { get; set; }

    public void Init(CommandPipeline pipeline, PlayerModel player)
    {
        if (_viewModel != null)
            return;
        _viewModel = new SurvivorCounterViewModel(player, FullRescueeColor, BackgroundColor);
        Controller.Bind(_viewModel).WithUpdatesAfterCommands(pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
        PopupManager.Instance.FocusChanged += OnFocusChanged;
    }

    public void ShowTooltip() => _viewModel?.ShowTooltip();

    public void HideTooltip(bool force) => _viewModel?.HideTooltip(force);

    protected override void OnDestroy() => PopupManager.Instance.FocusChanged -= OnFocusChanged;

    private void OnFocusChanged(PopupBase? popup) => _viewModel!.MarkDirty();
}
