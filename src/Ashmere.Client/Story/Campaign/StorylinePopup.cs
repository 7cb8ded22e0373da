namespace Ashmere.UX.Popup;

/// <summary>How far the story has come.</summary>
public sealed class StorylinePopup : PopupBase
{
    private const float GlideSeconds = 0.3f;

    private StorylineViewModel? _viewModel;
    private StorylineMilestoneViewModel? _shownMilestone;
    private FrameRoutine? _coroutine;

    /// <summary>The mission that the next opening shows first; -1 for the current one.</summary>
    public static int HintedUid { get; set; } = -1;

    public MviController Controller { get; set; } = null!;

    /// <summary>Holds one child for each milestone.</summary>
    public ScrollView MilestoneScrollRect { get; set; } = null!;

    /// <summary>Each has lit a lamp.</summary>
    public int FinishedMissions => _viewModel?.Milestones.Count(milestone => milestone.IsFinished) ?? 0;

    public int MilestoneCount => _viewModel?.Milestones.Count ?? 1;

    /// <summary>How far along the road the player looks, from 0 to 1.</summary>
    public float Place => _viewModel == null ? 0 : (float)_viewModel.Milestones.IndexOf(_viewModel.SelectedMilestone) / int.Max(_viewModel.Milestones.Count - 1, 1);

    public void Initialize(CommandPipeline pipeline, PlayerModel player)
    {
        _viewModel = new StorylineViewModel(pipeline, player, HintedUid);
        Controller.Bind(_viewModel).WithForcedUpdates();
        _coroutine?.Stop();
        _shownMilestone = null;
        _coroutine = PopupManager.Instance.StartRoutine(CenterScrollRectToCurrentMilestone(_viewModel));
        HintedUid = -1;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        PopupManager.Instance.GetFromCache<MainHUD>()?.ToggleTopHUD(false, false, false);
    }

    public override void OnClose()
    {
        _coroutine?.Stop();
        PopupManager.Instance.Close<Tooltip>();
        base.OnClose();
    }

    /// <summary>What the player chooses comes into the middle.</summary>
    protected override void OnFrame()
    {
        if (_shownMilestone == null || _shownMilestone == _viewModel!.SelectedMilestone)
            return;
        _shownMilestone = _viewModel.SelectedMilestone;
        _coroutine?.Stop();
        _coroutine = StartRoutine(Glide(Place));
    }

    private IEnumerator Glide(float to)
    {
        var from = MilestoneScrollRect.HorizontalPosition;
        for (float passed = 0; passed < GlideSeconds;)
        {
            yield return null;
            passed += World.Clock.UnscaledDelta;
            MilestoneScrollRect.HorizontalPosition = float.Lerp(from, to, MathF.Sin(float.Min(passed / GlideSeconds, 1) * MathF.PI / 2));
        }
    }

    private IEnumerator CenterScrollRectToCurrentMilestone(StorylineViewModel shown)
    {
        while (MilestoneScrollRect.Content!.ChildCount < shown.Milestones.Count)
            yield return null;
        // The new milestones have no width before the next layout.
        yield return null;
        MilestoneScrollRect.HorizontalPosition = Place;
        _shownMilestone = shown.SelectedMilestone;
    }
}
