namespace Ashmere.UX;

using Korvane.Sdk.Math;

/// <summary>A row of equally wide items that begins anew at its end, glides on when it is let go of, and settles on an item.</summary>
public sealed class LoopScrollRect : UiComponent, IPointerDrag, IPointerPress
{
    private const float SnapSeconds = 0.25f;

    private readonly AnimatedFloat _anim = new(0, 0, 0);
    private bool _dragging, _autoMovedAfterDrag, _isRectSizeChanging, _isDirty;
    private int _updateFrame;
    private float _lastWidth;
    private Vector2 _offset, _velocity;

    /// <summary>Only the width counts.</summary>
    public Vector2 ElementSize { get; set; }

    /// <summary>For whoever opens the row: how many items it then shows.</summary>
    public int MaxButtonOpenCount { get; set; } = 4;

    public float Spacing { get; set; }
    public LoopScrollRectPivot Pivot { get; set; }

    /// <summary>What is left of the speed after each thirtieth of a second.</summary>
    public float VelocitySlowDown { get; set; } = 0.9f;

    /// <summary>Canvas units in a thirtieth of a second, below which the row stops gliding.</summary>
    public float MinimumVelocity { get; set; } = 0.1f;

    /// <summary>The items are its direct children.</summary>
    public UiRect Content { get; set; } = null!;

    [NotCopied]
    public List<LoopItem> LoopItems { get; } = [];

    /// <summary>How far the row has been scrolled.</summary>
    [NotCopied]
    public Vector2 Offset { get => _offset; set => _offset = value; }

    public bool IsMoving => MathF.Abs(_velocity.X) > MinimumVelocity;
    public bool IsIdle => !_isDirty && _anim.IsFinished && !_dragging && !IsMoving && !_isRectSizeChanging;
    private float Step => ElementSize.X + Spacing;

    public void MarkDirty() => _isDirty = true;

    public void ChangePivot(LoopScrollRectPivot pivot)
    {
        Pivot = pivot;
        RefreshAnchors();
    }

    public void RefreshAnchors()
    {
        if (Pivot != LoopScrollRectPivot.Center)
            Rect.Pivot = Rect.AnchorMin = Rect.AnchorMax = Pivot == LoopScrollRectPivot.Left ? At.Left : At.Right;
    }

    /// <summary>To be called when items came, went or changed places.</summary>
    public void RefreshItems()
    {
        LoopItems.Clear();
        foreach (var child in Content.Children)
        {
            if (child is UiRect rect && child.Owner.ActiveInHierarchy)
                LoopItems.Add(new LoopItem(rect, child.Owner.GetOrAdd<UiGroup>()));
        }

        MarkDirty();
    }

    public void AnimateTowardsNearestItem()
    {
        _autoMovedAfterDrag = true;
        AnimateTo(NearestIndex() * Step);
    }

    public void AnimateTowardsNextItem() => AnimateTo((NearestIndex() + 1) * Step);

    public void AnimateTowards(LoopItem item) => AnimateTo(CalculateOpenPositionFor(item));

    /// <summary>How far the row is scrolled when this item stands where it opens.</summary>
    public float CalculateOpenPositionFor(LoopItem item) => (LoopItems.IndexOf(item) + 1) * Step;

    public void OnPointerDown(Pointer pointer) => _dragging = true;

    public void OnPointerUp(Pointer pointer) => _dragging = false;

    public void OnBeginDrag(Pointer pointer)
    {
    }

    public void OnDrag(Pointer pointer)
    {
        if (LoopItems.Count > 1 && Rect.FromScreen(pointer.Position, pointer.Camera) is { } to
            && Rect.FromScreen(pointer.Position - pointer.Delta, pointer.Camera) is { } from)
        {
            var way = to.X - from.X;
            _offset.X += way;
            _velocity = new Vector2(way / MathF.Max(FramesPassed(), 0.01f), 0);
        }

        _dragging = true;
        _updateFrame = World.Clock.Frame;
        _autoMovedAfterDrag = false;
        // A finger takes the row away from an animation for good.
        _anim.ResetPositions(_offset.X, _offset.X, 0);
    }

    public void OnEndDrag(Pointer pointer) => _dragging = false;

    protected override void OnStart()
    {
        RefreshAnchors();
        RefreshItems();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _dragging = false;
    }

    protected override void OnFrame()
    {
        // A finger that holds still leaves no throw.
        if (_dragging && _updateFrame != World.Clock.Frame)
            _velocity = Vector2.Zero;
        var width = Rect.Width;
        _isRectSizeChanging = width != _lastWidth;
        _lastWidth = width;
        if (IsIdle)
        {
            if (!_autoMovedAfterDrag)
                AnimateTowardsNearestItem();
            return;
        }

        _isDirty = false;
        if (!_dragging)
            Glide();
        ItemPositionUpdate();
    }

    private void Glide()
    {
        if (IsMoving)
        {
            var frames = FramesPassed();
            _offset.X += _velocity.X * frames;
            _velocity.X *= MathF.Pow(VelocitySlowDown, frames);
        }
        else if (!_anim.IsFinished)
        {
            _offset = new Vector2(_anim.GetValue(), 0);
        }
    }

    private void ItemPositionUpdate()
    {
        float width = Rect.Width, element = ElementSize.X;
        var round = MathF.Max(width, LoopItems.Count * Step);
        if (round <= 0)
            return;
        var start = Pivot switch
        {
            LoopScrollRectPivot.Left => width / 2 + element / 2,
            LoopScrollRectPivot.Right => -width / 2 - element / 2,
            _ => element / 2,
        };
        float direction = Pivot == LoopScrollRectPivot.Right ? -1 : 1;
        for (var i = 0; i < LoopItems.Count; i++)
        {
            var x = start + _offset.X + direction * i * Step;
            x -= round * MathF.Round(x / round);
            (var rect, var group) = LoopItems[i];
            rect.AnchoredPosition = new Vector2(x, _offset.Y);
            // The last half of an item's width before its middle crosses an edge fades it out.
            var beyond = MathF.Abs(x) + element / 2 - width / 2;
            group.Alpha = beyond <= 0 ? 1 : beyond < element / 2 ? MathF.Abs(MathF.Abs(x) - width / 2) / (element / 2) : 0;
            group.TakesInput = beyond <= element / 2;
        }
    }

    private float NearestIndex() => Step == 0 ? 0 : MathF.Round(_offset.X / Step);

    private void AnimateTo(float position) => _anim.ResetPositions(_offset.X, position, SnapSeconds);

    /// <summary>The game counts speeds by the thirtieth of a second, whatever the screen shows.</summary>
    private float FramesPassed() => World.Clock.UnscaledDelta * 30;
}
