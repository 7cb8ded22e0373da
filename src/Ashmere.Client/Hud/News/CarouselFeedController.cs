namespace Ashmere.UX;

/// <summary>
/// A column of buttons, each the first of a row of its kind. A tapped one widens its row and lets its panel slide out below,
/// for which the rows under it make room. Each movement waits for the one before, whatever the player taps meanwhile.
/// </summary>
public sealed class CarouselFeedController : SceneComponent
{
    private readonly Queue<AnimationQueueItem> _animationList = [];
    private List<CarouselFeedCategory> _feedCategories = [];
    private AnimationQueueItem? _lastAnimation;
    private CarouselFeedViewModel? _viewModel;

    /// <summary>The player sees the whole panel.</summary>
    public event Action<CarouselFeedItem>? ItemOpened;

    public Vector2 ButtonSize { get; set; } = new(88);

    /// <summary>Seconds that every movement takes.</summary>
    public float OpenDelay { get; set; } = 0.15f;

    /// <summary>Between a button and its panel.</summary>
    public float OpenGap { get; set; } = 22;

    /// <summary>Between a panel and the next row: the dots stand there.</summary>
    public float SingleContainerOpenGap { get; set; } = 74;

    public int MaxButtonOpenCount { get; set; } = 4;

    public MviController MviControl { get; set; } = null!;

    /// <summary>Holds the rows.</summary>
    public UiColumn Column { get; set; } = null!;

    /// <summary>Darkens everything else while a panel is open.</summary>
    public UiGroup Background { get; set; } = null!;

    /// <summary>Marks the place of the open item's button, also while others pass it.</summary>
    public SceneObject SelectionKnob { get; set; } = null!;

    public SceneObject DotIndicatorPanel { get; set; } = null!;

    public List<UiShape> Dots { get; set; } = [];

    public Color DotColor { get; set; }

    /// <summary>The item that is open, or was last.</summary>
    [NotCopied]
    public CarouselFeedItem? SingleOpen { get; private set; }

    public bool IsSingleOpen => SingleOpen is { IsOpen: true };

    public bool IsSingleOpenOrOpening => SingleOpen is { IsOpenOrOpening: true };

    /// <summary>Something lies over the rest of the screen.</summary>
    public bool IsDarkening => Background.Owner.Active;

    /// <summary>Nothing is open, and nothing moves or is about to.</summary>
    public bool IsAtRest => !IsSingleOpenOrOpening && _animationList.Count == 0 && !IsAnimating();

    public void BindViewModel(CarouselFeedViewModel viewModel) => MviControl.Bind(_viewModel = viewModel);

    /// <summary>To be called when items came or went.</summary>
    public void Refresh()
    {
        _feedCategories = Column.Owner.GetAllBelow<CarouselFeedCategory>();
        _feedCategories.ForEach(category => category.LoopScroll.RefreshItems());
    }

    /// <summary>The tap on a button: opens its item, or closes it again.</summary>
    public void OpenItem(CarouselFeedItem item)
    {
        if (IsAnimatingItemOpenAlready())
            return;
        if (IsSingleOpenOrOpening && item == SingleOpen)
        {
            CloseCategories();
            return;
        }

        if (IsSingleOpenOrOpening)
            Enqueue(AnimationItem.CloseSingle, item: SingleOpen);
        // What is to be measured has to show before.
        item.FeedItemViewModel.News?.TakeLargeImage();
        _viewModel!.Watcher.Check();
        CalculateCategoryPositions(item);
        if (_feedCategories.Find(other => other.IsOpen && other != item.FeedCategory) is { } open)
            Enqueue(AnimationItem.CloseCategory, open);
        if (!item.FeedCategory.IsOpen)
            Enqueue(AnimationItem.OpenCategory, item.FeedCategory);
        Enqueue(AnimationItem.OpenSingle, item: item);
    }

    public void CloseCategories()
    {
        if (IsSingleOpenOrOpening)
            Enqueue(AnimationItem.CloseSingle, item: SingleOpen);
        foreach (var category in _feedCategories.FindAll(category => category.IsOpen))
            Enqueue(AnimationItem.CloseCategory, category);
        CalculateCategoryPositions(null);
    }

    /// <summary>For when nobody sees it.</summary>
    public void CloseAllImmediate()
    {
        _animationList.Clear();
        SingleOpen?.CloseImmediate();
        _feedCategories.ForEach(category => category.CloseImmediate());
        Background.Alpha = 0;
        ShowSurroundings();
    }

    public bool IsAnimating() => SingleOpen is { IsAnimating: true } || _feedCategories.Exists(static category => category.IsAnimating);

    public bool HasPendingAnimations() => _animationList.Count > 0;

    internal void OnItemOpenComplete(CarouselFeedItem item)
    {
        SelectionKnob.Transform.Position = item.Transform.Position;
        ItemOpened?.Invoke(item);
        _viewModel!.MarkDirty();
    }

    internal void OnItemCloseComplete() => _viewModel!.MarkDirty();

    protected override void OnCreate()
    {
        Background.Alpha = 0;
        ShowSurroundings();
    }

    protected override void OnFrame()
    {
        if (SingleOpen == null && _animationList.Count == 0)
            return;
        PollAnimationList();
        RotationSelectionUpdate();
        ShowSurroundings();
        if (!IsAtRest || IsDarkening)
            return;
        SingleOpen = null;
        _feedCategories.ForEach(static category => category.Rect.InLayout = true);
    }

    private bool IsAnimatingItemOpenAlready() => _animationList.Any(static step => step.AnimationItem == AnimationItem.OpenSingle);

    private void Enqueue(AnimationItem what, CarouselFeedCategory? category = null, CarouselFeedItem? item = null) =>
        _animationList.Enqueue(new AnimationQueueItem(what, category, item));

    private void PollAnimationList()
    {
        if (!_animationList.TryPeek(out var next)
            || (IsAnimating() && !next.SimultaneousAnimation && _lastAnimation is not { SimultaneousAnimation: true }))
            return;
        _lastAnimation = _animationList.Dequeue();
        switch (next.AnimationItem)
        {
            case AnimationItem.OpenSingle:
                if (SingleOpen is { } last && last != next.ItemReference)
                    last.CloseImmediate();
                SingleOpen = next.ItemReference!;
                SingleOpen.Open();
                break;
            case AnimationItem.CloseSingle:
                next.ItemReference!.Close();
                break;
            case AnimationItem.OpenCategory:
                next.CategoryReference!.Open();
                break;
            case AnimationItem.CloseCategory:
                next.CategoryReference!.Close();
                break;
            default:
                next.CategoryReference!.Move();
                break;
        }
    }

    /// <summary>Whatever stands below the row of the opening item moves down by its panel; all others go where they belong.</summary>
    private void CalculateCategoryPositions(CarouselFeedItem? openItem)
    {
        if (_feedCategories.Count == 0)
            return;
        // Measuring lays out everything, so it comes before anybody leaves the column.
        var room = openItem == null ? 0 : openItem.MeasurePanel() + SingleContainerOpenGap;
        var y = _feedCategories[0].Rect.AnchoredPosition.Y;
        var below = false;
        foreach (var category in _feedCategories)
        {
            // Those that wait for their turn mustn't close the gap that others leave.
            category.Rect.InLayout = false;
            category.MoveOutLocation = y;
            Enqueue(below ? AnimationItem.MoveOutSingle : AnimationItem.MoveBackSingle, category);
            y -= ButtonSize.Y + Column.Spacing;
            if (category != openItem?.FeedCategory)
                continue;
            below = true;
            y -= room;
        }
    }

    /// <summary>Whoever drags another button to the marked place opens its item.</summary>
    private void RotationSelectionUpdate()
    {
        if (!IsSingleOpen || _animationList.Count > 0 || IsAnimating() || !SingleOpen!.FeedCategory.LoopScroll.IsIdle)
            return;
        var selected = SelectionKnob.Transform.Position.X;
        // While the map comes back, nothing may be there yet.
        if (SingleOpen.FeedCategory.Items.MinBy(item => MathF.Abs(item.Transform.Position.X - selected)) is { } nearest && nearest != SingleOpen)
            OpenItem(nearest);
    }

    private void ShowSurroundings()
    {
        var open = IsSingleOpenOrOpening;
        var darkens = open || IsAnimatingItemOpenAlready();
        Background.Alpha = Math.Clamp(Background.Alpha + (darkens ? 1 : -1) * World.Clock.Delta / OpenDelay, 0, 1);
        Background.Owner.Active = darkens || Background.Alpha > 0;
        SelectionKnob.Active = IsSingleOpen;
        DotIndicatorPanel.Active = open && SingleOpen!.FeedItemViewModel.MaxIndex > 1;
        if (!DotIndicatorPanel.Active)
            return;
        DotIndicatorPanel.Transform.Position = SingleOpen!.GetPanelFoot(SingleContainerOpenGap / 2);
        var shown = SingleOpen.FeedItemViewModel;
        var fromRight = SingleOpen.FeedCategory.LoopScroll.Pivot == LoopScrollRectPivot.Right;
        for (var i = 0; i < Dots.Count; i++)
        {
            var dot = Dots[fromRight ? Dots.Count - 1 - i : i];
            dot.Owner.Active = i < shown.MaxIndex;
            dot.Color = DotColor.WithAlpha(i == shown.Index && shown.Selected ? 1 : 0.4f);
        }
    }
}
