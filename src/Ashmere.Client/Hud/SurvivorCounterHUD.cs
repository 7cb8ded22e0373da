namespace Ashmere.UX;

/// <summary>How many survivors follow the player, and how many more can.</summary>
public sealed class SurvivorCounterHUD : SceneComponent
{
    private SurvivorCounterViewModel? _viewModel;

    public MviController Controller { get; set; } = null!;

    /// <summary>Behind the tooltip's title, when nobody else can come along.</summary>
    public Color FullRescueeColor { get; set; }

    public Color BackgroundColor { get; set; }

    public bool ShowsTooltip => _viewModel?.ShouldShowTooltip == true;

    public void Init(CommandPipeline pipeline, PlayerModel player)
    {
        if (_viewModel != null)
            return;
        _viewModel = new SurvivorCounterViewModel(player, FullRescueeColor, BackgroundColor);
        Controller.Bind(_viewModel).WithUpdatesAfterCommands(pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 1000);
        PopupManager.Instance.FocusChanged += OnFocusChanged;
    }

    public void ShowTooltip() => _viewModel?.ShowTooltip();

    public void TellOfNewcomers() => StartRoutine(TellSoon());

    public void HideTooltip(bool force) => _viewModel?.HideTooltip(force);

    protected override void OnEnable() => World.Use<InputService>().Touched += OnTouched;

    protected override void OnDisable() => World.Use<InputService>().Touched -= OnTouched;

    protected override void OnFrame() => _viewModel?.KeepTooltip();

    protected override void OnDestroy() => PopupManager.Instance.FocusChanged -= OnFocusChanged;

    /// <summary>The way to a house can be found as soon as the map has drawn it.</summary>
    private IEnumerator TellSoon()
    {
        yield return null;
        _viewModel?.TellOfNewcomers();
    }

    private void OnTouched(Pointer pointer) => _viewModel?.OnTouched();

    private void OnFocusChanged(PopupBase? popup) => _viewModel!.MarkDirty();
}
