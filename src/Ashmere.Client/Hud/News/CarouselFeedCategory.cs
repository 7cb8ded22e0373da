namespace Ashmere.UX;

using Korvane.Sdk.Math;

/// <summary>One row of the news column. Closed it is as wide as one button, and turns to the next by itself.</summary>
public sealed class CarouselFeedCategory : UiComponent
{
    private readonly AnimatedFloat _openAnimated = new(0, 0, 0), _categoryMoveAnimated = new(0, 0, 0);
    private CarouselFeedController _feed = null!;
    private float _rotationTimeCounter;

    public LoopScrollRect LoopScroll { get; set; } = null!;

    /// <summary>Holds the items' panels, in the order of their buttons.</summary>
    public SceneObject Panels { get; set; } = null!;

    [NotCopied]
    public CarouselFeedCategoryViewModel? FeedCategoryViewModel { get; set; }

    public List<CarouselFeedItem> Items => LoopScroll.Owner.GetAllBelow<CarouselFeedItem>();

    public bool IsOpen { get; private set; }

    /// <summary>The height to which it moves next.</summary>
    public float MoveOutLocation { get; set; }

    public bool IsAnimating => !_openAnimated.IsFinished || !_categoryMoveAnimated.IsFinished;

    private float Step => _feed.ButtonSize.X + LoopScroll.Spacing;

    public void Open()
    {
        IsOpen = true;
        Widen(Math.Min(_feed.MaxButtonOpenCount, LoopScroll.LoopItems.Count) * Step);
    }

    public void Close()
    {
        IsOpen = false;
        Widen(Step);
    }

    public void CloseImmediate()
    {
        IsOpen = false;
        _openAnimated.ResetPositions(Step, Step, 0);
        _categoryMoveAnimated.ResetPositions(0, 0, 0);
        SetWidth(Step);
        Rect.InLayout = true;
    }

    /// <summary>Moves to where it was told to.</summary>
    public void Move() => _categoryMoveAnimated.ResetPositions(Rect.AnchoredPosition.Y, MoveOutLocation, _feed.OpenDelay);

    protected override void OnCreate()
    {
        base.OnCreate();
        _feed = Owner.GetAbove<CarouselFeedController>()!;
        LoopScroll.ElementSize = _feed.ButtonSize;
        // The first item comes first.
        LoopScroll.Offset = new Vector2(Step, 0);
    }

    protected override void OnFrame()
    {
        if (!_openAnimated.IsFinished)
            SetWidth(_openAnimated.GetValue());
        if (!_categoryMoveAnimated.IsFinished)
            Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = _categoryMoveAnimated.GetValue() };
        Turn();
    }

    private void Widen(float width) => _openAnimated.ResetPositions(LoopScroll.Rect.Width, width, _feed.OpenDelay);

    /// <summary>The row grows to the left, and the button that was tapped stays under the finger.</summary>
    private void SetWidth(float width)
    {
        if (LoopScroll.Pivot == LoopScrollRectPivot.Right)
            LoopScroll.Offset += new Vector2(width - LoopScroll.Rect.Width, 0);
        LoopScroll.Rect.Width = width;
    }

    private void Turn()
    {
        var delay = FeedCategoryViewModel?.RotateDelay ?? 0;
        if (delay <= 0 || IsOpen || _feed.IsSingleOpenOrOpening || !LoopScroll.IsIdle)
        {
            _rotationTimeCounter = 0;
            return;
        }

        _rotationTimeCounter += World.Clock.Delta;
        if (_rotationTimeCounter > delay)
            LoopScroll.AnimateTowardsNextItem();
    }
}
