namespace Ashmere.UX;

using Korvane.Sdk.Math;

/// <summary>A button of the news column, with the panel that it opens.</summary>
public sealed class CarouselFeedItem : UiComponent
{
    private readonly AnimatedFloat _singleOpenAnimated = new(0, 0, 0);
    private CarouselFeedController _feed = null!;
    private bool _opening;

    /// <summary>Points from the panel to the button.</summary>
    public UiShape Arrow { get; set; } = null!;

    [NotCopied]
    public CarouselFeedItemViewModel FeedItemViewModel { get; set; } = null!;

    public CarouselFeedCategory FeedCategory { get; private set; } = null!;

    public bool IsOpen => FeedItemViewModel.Selected;

    public bool IsOpenOrOpening => IsOpen || _opening;

    public bool IsAnimating => !_singleOpenAnimated.IsFinished;

    /// <summary>Stands beside the row, so that it stays where it is while buttons pass.</summary>
    private UiGroup Panel => FeedCategory.Panels.Transform.Children[Transform.SiblingIndex].Owner.GetBelow<UiGroup>(includeInactive: true)!;

    public void OpenItem() => _feed.OpenItem(this);

    /// <summary>How high the panel is going to be.</summary>
    public float MeasurePanel()
    {
        var panel = Panel;
        // It may have to wait for its turn, and nobody taps what can't be seen yet.
        if (!panel.Owner.Active)
            (panel.Alpha, panel.TakesInput) = (0, false);
        panel.Owner.Active = true;
        panel.Rect.RebuildLayout();
        return panel.Rect.Height;
    }

    public void Open()
    {
        _opening = true;
        Panel.Owner.Active = true;
        _singleOpenAnimated.ResetPositions(0, 1, _feed.OpenDelay);
        Show(0);
    }

    public void Close()
    {
        // Two quick taps ask for it twice.
        if (!IsOpenOrOpening)
            return;
        _opening = false;
        Panel.TakesInput = false;
        _singleOpenAnimated.ResetPositions(1, 0, _feed.OpenDelay);
    }

    public void CloseImmediate()
    {
        _opening = FeedItemViewModel.Selected = false;
        _singleOpenAnimated.ResetPositions(0, 0, 0);
        Show(0);
        Panel.Owner.Active = false;
        _feed.OnItemCloseComplete();
    }

    /// <summary>The middle of the panel's lower edge, moved down.</summary>
    public Vector3 GetPanelFoot(float down)
    {
        var panel = Panel.Rect;
        return panel.ToWorld(new Vector3(panel.Corner + new Vector2(panel.Width / 2, -down), 0));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        FeedCategory = Owner.GetAbove<CarouselFeedCategory>()!;
        _feed = Owner.GetAbove<CarouselFeedController>()!;
        Arrow.Owner.Active = false;
    }

    protected override void OnFrame()
    {
        if (!IsAnimating)
            return;
        Show(_singleOpenAnimated.GetValue());
        if (IsAnimating)
            return;
        if (!_opening)
        {
            CloseImmediate();
            return;
        }

        _opening = false;
        FeedItemViewModel.Selected = true;
        Panel.TakesInput = true;
        _feed.OnItemOpenComplete(this);
    }

    private void Show(float share)
    {
        var panel = Panel;
        panel.Alpha = share;
        panel.Rect.AnchoredPosition = new Vector2(0, -_feed.ButtonSize.Y - _feed.OpenGap * share);
        Arrow.Owner.Active = share > 0;
        Arrow.Color = Arrow.Color.WithAlpha(share);
    }
}
