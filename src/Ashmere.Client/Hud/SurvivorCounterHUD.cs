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
        // Nobody tells when the player comes back from another page.
        Controller.Bind(_viewModel).WithUpdatesAfterCommands(pipeline).WithIntervalUpdates(IntervalUpdateUnit.Milliseconds, 500);
        PopupManager.Instance.PopupOpened += Instance_PopupOpened;
        PopupManager.Instance.PopupClosed += Instance_PopupOpened;
    }

    public void ShowTooltip() => _viewModel?.ShowTooltip();

    public void HideTooltip(bool force) => _viewModel?.HideTooltip(force);

    protected override void OnDestroy()
    {
        PopupManager.Instance.PopupOpened -= Instance_PopupOpened;
        PopupManager.Instance.PopupClosed -= Instance_PopupOpened;
    }

    private void Instance_PopupOpened(PopupBase popup) => _viewModel!.MarkDirty();
}
