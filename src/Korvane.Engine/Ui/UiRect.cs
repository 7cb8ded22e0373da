namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// A rectangle on a canvas. Anchors are points of the parent, from (0, 0) at its lower left to (1, 1) at its upper
/// right; where they lie apart, the rectangle grows with the parent. Sizes are canvas units.
/// </summary>
public sealed class UiRect : Transform
{
    private Vector2 _anchorMin = new(0.5f), _anchorMax = new(0.5f), _pivot = new(0.5f);
    private Vector2 _anchoredPosition, _sizeDelta, _size;
    private float _aside;

    // What was asked for from outside. A layout gives its children other sizes without forgetting it.
    private Vector2 _wish;
    private Vector2 _min = Vector2.Zero, _preferred = Vector2.Zero, _content = Vector2.Zero;
    private Vector2 _toldSize;
    private Stale _stale = Stale.All;

    public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }
    public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }

    /// <summary>The point of the rectangle that its position means, that it turns about and grows from.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set
        {
            if (_pivot == value)
                return;
            Set(ref _pivot, value);
            SettleChildren(inLayout: false);
        }
    }

    /// <summary>
    /// Where the pivot lies, seen from the anchors. In a row it can be moved about until the row deals out places again.
    /// </summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set
        {
            if (_anchoredPosition == value)
                return;
            _anchoredPosition = value;
            Place(new Vector3(AnchorPoint() + value, LocalPosition.Z));
            Mark(Stale.Picture);
        }
    }

    /// <summary>How much larger the rectangle is than the space between its anchors: its size, where these meet.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set
        {
            if (_wish == value && _sizeDelta == value)
                return;
            _wish = _sizeDelta = value;
            Settle(inLayout: false);
        }
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set => SetOffsets(OffsetMin, value);
    }

    public Vector2 Size
    {
        get => _size;
        set => SizeDelta = value - (ParentSize * (_anchorMax - _anchorMin));
    }

    public float Width { get => _size.X; set => Size = new Vector2(value, _size.Y); }
    public float Height { get => _size.Y; set => Size = new Vector2(_size.X, value); }

    /// <summary>The lower left corner, seen from the pivot.</summary>
    public Vector2 Corner => -_size * _pivot;

    /// <summary>Inside a row, column or grid: the least that the rectangle may shrink to.</summary>
    public Vector2 MinSize { get; set => Change(ref field, value); }

    /// <summary>Inside a row or column: its share of the room that the others leave; 0 to get what it prefers.</summary>
    public float Grow { get; set => Change(ref field, value); }

    /// <summary>Off: rows, columns and grids pass the rectangle over, and its own anchors hold.</summary>
    public bool InLayout { get; set => Change(ref field, value); } = true;

    /// <summary>What the rectangle would like to measure: the size it was given, or else what its content needs.</summary>
    public Vector2 PreferredSize => new(Preferred(0), Preferred(1));

    /// <summary>Only of what lies under a mask.</summary>
    internal Painting? Painted { get; set; }

    private Vector2 ParentSize => (Parent as UiRect)?._size ?? Vector2.Zero;

    /// <summary>The corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void WorldCorners(Span<Vector3> into)
    {
        Vector2 low = Corner, high = low + _size;
        into[0] = ToWorld(new Vector3(low, 0));
        into[1] = ToWorld(new Vector3(low.X, high.Y, 0));
        into[2] = ToWorld(new Vector3(high, 0));
        into[3] = ToWorld(new Vector3(high.X, low.Y, 0));
    }

    /// <summary>
    /// The point of the rectangle's plane that shows on a pixel, seen from the pivot, through its canvas or another
    /// camera; null where the plane is seen edge on.
    /// </summary>
    public Vector2? FromScreen(Vector2 pixel, Camera? camera = null) => UiHit.Local(this, pixel, camera);

    /// <summary>Lays out at once what would wait for the end of the frame: this rectangle, what its size depends on, and all below.</summary>
    public void RebuildLayout()
    {
        var top = this;
        for (var at = Parent; at is { Owner.Active: true }; at = at.Parent)
            top = at as UiRect ?? top;
        LayoutPass.Run(top);
    }

    /// <summary>Marks the rectangle and all above it, as far as they aren't marked yet.</summary>
    internal void Mark(Stale what)
    {
        for (Transform? at = this; at != null; at = at.Parent)
        {
            if (at is not UiRect rect)
                continue;
            if ((rect._stale & what) == what)
                return;
            rect._stale |= what;
        }
    }

    internal bool Is(Stale what) => (_stale & what) != 0;

    /// <summary>Takes the mark off and answers whether there was one.</summary>
    internal bool Take(Stale what)
    {
        var marked = (_stale & what) != 0;
        _stale &= ~what;
        return marked;
    }

    /// <summary>True once for each change of size.</summary>
    internal bool TakeResize()
    {
        if (_toldSize == _size)
            return false;
        _toldSize = _size;
        return true;
    }

    internal float Min(int axis)
    {
        Measure(axis);
        return _min[axis];
    }

    internal float Preferred(int axis)
    {
        Measure(axis);
        return _preferred[axis];
    }

    /// <summary>What the content needs, whatever size was asked for.</summary>
    internal float ContentSize(int axis)
    {
        Measure(axis);
        return Math.Max(_content[axis], MinSize[axis]);
    }

    /// <summary>Gives the rectangle its place along one axis, counted from the parent's left or upper edge.</summary>
    internal void Arrange(int axis, float start, float size)
    {
        var across = axis == 0;
        float anchor = across ? 0 : 1;
        var position = across ? start + size * _pivot.X : -start - size * (1 - _pivot.Y);
        if (_anchorMin[axis] == anchor && _anchorMax[axis] == anchor && _sizeDelta[axis] == size && _anchoredPosition[axis] == position)
            return;
        _anchorMin[axis] = _anchorMax[axis] = anchor;
        _sizeDelta[axis] = size;
        _anchoredPosition[axis] = position;
        Settle(inLayout: true);
    }

    /// <summary>Gives the rectangle a size along one axis and leaves its anchors alone.</summary>
    internal void Fit(int axis, float size)
    {
        var delta = size - ParentSize[axis] * (_anchorMax[axis] - _anchorMin[axis]);
        if (_sizeDelta[axis] == delta)
            return;
        _sizeDelta[axis] = delta;
        Settle(inLayout: true);
    }

    /// <summary>Makes the rectangle this much wider than it was asked to be, and sets it aside from its place.</summary>
    internal void Widen(float by, float aside)
    {
        if (_aside != aside)
        {
            _aside = aside;
            Settle(inLayout: true);
        }

        Fit(0, ParentSize.X * (_anchorMax.X - _anchorMin.X) + _wish.X + by);
    }

    internal override Transform CopyPlacement()
    {
        var copy = new UiRect
        {
            _anchorMin = _anchorMin,
            _anchorMax = _anchorMax,
            _pivot = _pivot,
            _anchoredPosition = _anchoredPosition,
            _sizeDelta = _sizeDelta,
            _wish = _wish,
            _size = _size,
            MinSize = MinSize,
            Grow = Grow,
            InLayout = InLayout,
        };
        copy.TakePlacement(this);
        return copy;
    }

    internal override void OnActiveChanged() => (Parent as UiRect)?.Mark(Stale.All);

    private protected override void OnMoved()
    {
        _anchoredPosition = new Vector2(LocalPosition.X, LocalPosition.Y) - AnchorPoint();
        Mark(Stale.Picture);
    }

    private protected override void OnParentChanged(bool keptWorld)
    {
        if (keptWorld)
            OnMoved();
        Settle(inLayout: false);
    }

    private protected override void OnChildrenChanged()
    {
        Mark(Stale.All);
        base.OnChildrenChanged();
    }

    private void Set(ref Vector2 member, Vector2 value)
    {
        if (member == value)
            return;
        member = value;
        Settle(inLayout: false);
    }

    private void Change<T>(ref T member, T value)
    {
        if (EqualityComparer<T>.Default.Equals(member, value))
            return;
        member = value;
        Mark(Stale.All);
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        _wish = _sizeDelta = max - min;
        _anchoredPosition = min + _sizeDelta * _pivot;
        Settle(inLayout: false);
    }

    /// <summary>Brings place and size in line with the anchors, here and in everything that depends on it.</summary>
    private void Settle(bool inLayout)
    {
        var place = AnchorPoint() + _anchoredPosition;
        var old = LocalPosition;
        if (old.X != place.X || old.Y != place.Y)
            Place(new Vector3(place, old.Z));

        var size = Vector2.Max(Vector2.Zero, ParentSize * (_anchorMax - _anchorMin) + _sizeDelta);
        if (!inLayout)
        {
            Mark(Stale.All);
        }
        else if (size.X != _size.X)
        {
            // Heights follow widths, so what stands above has to be measured again before its heights are dealt out.
            _stale |= Stale.ArrangeX;
            Mark(Stale.Picture | Stale.ArrangeY | Stale.MeasureY);
        }
        else
        {
            if (size.Y != _size.Y)
                _stale |= Stale.ArrangeY;
            Mark(Stale.Picture);
        }

        if (size == _size)
            return;
        _size = size;
        SettleChildren(inLayout);
    }

    private void SettleChildren(bool inLayout)
    {
        for (var i = 0; i < ChildCount; i++)
            (Children[i] as UiRect)?.Settle(inLayout);
    }

    /// <summary>The point that the position counts from, seen from the parent's pivot.</summary>
    private Vector2 AnchorPoint() => Parent is not UiRect parent
        ? Vector2.Zero
        : parent._size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot - parent._pivot) + new Vector2(_aside, 0);

    private void Measure(int axis)
    {
        if (!Take(axis == 0 ? Stale.MeasureX : Stale.MeasureY))
            return;
        float min = 0, preferred = 0;
        var components = Owner.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not IUiContent content || !components[i].Enabled)
                continue;
            (var least, var best) = content.Measure(axis);
            min = Math.Max(min, least);
            preferred = Math.Max(preferred, best);
        }

        _content[axis] = Math.Max(min, preferred);
        var asked = _wish[axis];
        _min[axis] = MinSize[axis] > 0 ? MinSize[axis] : Math.Min(min, asked > 0 ? asked : min);
        _preferred[axis] = Math.Max(_min[axis], asked > 0 ? asked : preferred);
    }
}
