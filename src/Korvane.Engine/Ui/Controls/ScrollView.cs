namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// Moves its content, a direct child, under fingers and wheel. Put a <see cref="UiMask"/> beside it to cut the content
/// off at the rectangle's edges.
/// </summary>
public sealed class ScrollView : UiComponent, IPointerDrag, IPointerWheel
{
    private Vector2 _grip, _start, _lastPlace, _toldPosition;

    public UiRect? Content { get; set; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>On: content pulled over its end springs back. Off: it moves freely and stays where it is put.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>On: content that is let go of glides on.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>What is left of the speed after a second of gliding.</summary>
    public float Glide { get; set; } = 0.135f;

    /// <summary>How many seconds the content takes to spring back.</summary>
    public float SpringTime { get; set; } = 0.1f;

    /// <summary>Canvas units for a step of the wheel.</summary>
    public float WheelStep { get; set; } = 120;

    /// <summary>In canvas units a second.</summary>
    [NotCopied]
    public Vector2 Velocity { get; set; }

    public bool IsDragged { get; private set; }

    /// <summary>Hears of each new <see cref="Position"/>.</summary>
    public ValueListeners<Vector2> Scrolled { get; set; } = new();

    /// <summary>What shows of the content: (0, 0) its lower left to (1, 1) its upper right, so y is 1 at the top.</summary>
    [NotCopied]
    public Vector2 Position
    {
        get => new(PositionOn(0), PositionOn(1));
        set
        {
            Velocity = Vector2.Zero;
            MoveTo(0, value.X);
            MoveTo(1, value.Y);
        }
    }

    [NotCopied]
    public float HorizontalPosition { get => PositionOn(0); set => MoveTo(0, value); }

    /// <summary>1 at the top, 0 at the bottom.</summary>
    [NotCopied]
    public float VerticalPosition { get => PositionOn(1); set => MoveTo(1, value); }

    public void OnBeginDrag(Pointer pointer)
    {
        // A row inside a page leaves the page's own direction to the page.
        var way = Vector2.Abs(pointer.Position - pointer.Start);
        if (!(way.X > way.Y ? Horizontal : Vertical) && PointerEvents.Listener<IPointerDrag>(Owner.Parent) is { } outer)
        {
            pointer.HandDrag(outer);
            return;
        }

        if (Content == null || Rect.FromScreen(pointer.Position, pointer.Camera) is not { } grip)
            return;
        IsDragged = true;
        _grip = grip;
        _start = Content.AnchoredPosition;
        Velocity = Vector2.Zero;
    }

    public void OnDrag(Pointer pointer)
    {
        if (!IsDragged || Rect.FromScreen(pointer.Position, pointer.Camera) is not { } at)
            return;
        var way = _start + at - _grip - Content!.AnchoredPosition;
        Shift(Resist(0, way.X), Resist(1, way.Y));
    }

    public void OnEndDrag(Pointer pointer) => IsDragged = false;

    public void OnPointerWheel(Pointer pointer) => Turn(-pointer.Wheel * WheelStep);

    /// <summary>Goes on by so many canvas units, or back when they are below 0, and no further than the content.</summary>
    public void Turn(float way)
    {
        Velocity = Vector2.Zero;
        if (Vertical)
            Shift(0, way - Excess(1, way));
        else
            Shift(-way - Excess(0, -way), 0);
    }

    /// <summary>Brings one of several elements of the same size into sight.</summary>
    public void Show(int index, int count)
    {
        var share = count > 1 ? (float)index / (count - 1) : 0;
        Position = new Vector2(share, 1 - share);
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        IsDragged = false;
        Velocity = Vector2.Zero;
    }

    protected internal override void OnLateFrame()
    {
        if (Content == null)
            return;
        var time = World.Clock.UnscaledDelta;
        if (IsDragged)
        {
            // The last moments count for the speed, not the last frame alone.
            if (Inertia && time > 0)
                Velocity = Vector2.Lerp(Velocity, (Content.AnchoredPosition - _lastPlace) / time, MathF.Min(1, time * 10));
        }
        else
        {
            if (Velocity != Vector2.Zero && IsHeld())
                Velocity = Vector2.Zero;
            float speedX = Velocity.X, speedY = Velocity.Y;
            Shift(Glided(0, ref speedX, time), Glided(1, ref speedY, time));
            Velocity = new Vector2(speedX, speedY);
        }

        _lastPlace = Content.AnchoredPosition;
        var position = Position;
        if (position == _toldPosition)
            return;
        _toldPosition = position;
        Scrolled.Tell(position);
    }

    /// <summary>How far the content reaches over the lower left and the upper right of the rectangle.</summary>
    private (float Low, float High) Overhang(int axis)
    {
        if (Content == null)
            return default;
        var low = Content.LocalPosition[axis] + Content.Corner[axis] - Rect.Corner[axis];
        return (-low, low + Content.Size[axis] - Rect.Size[axis]);
    }

    private float PositionOn(int axis)
    {
        (var low, var high) = Overhang(axis);
        // What fits shows its beginning.
        return low + high > 0.01f ? low / (low + high) : axis;
    }

    private void MoveTo(int axis, float position)
    {
        (var low, var high) = Overhang(axis);
        var way = low + high > 0 ? low - position * (low + high) : axis == 0 ? low : -high;
        Shift(axis == 0 ? way : 0, axis == 1 ? way : 0);
    }

    /// <summary>How far the content would be pulled over its end after a move; below 0 to the left or down.</summary>
    private float Excess(int axis, float way)
    {
        (var low, var high) = Overhang(axis);
        low -= way;
        high += way;
        if (low + high <= 0)
            return axis == 0 ? -low : high;
        return low < 0 ? -low : MathF.Min(high, 0);
    }

    /// <summary>Over the end the content follows a finger ever more slowly.</summary>
    private float Resist(int axis, float way)
    {
        if (!Elastic)
            return way;
        float over = Excess(axis, way), size = Rect.Size[axis];
        return size <= 0 ? 0 : way - over + (1 - 1 / (MathF.Abs(over) * 0.55f / size + 1)) * size * MathF.Sign(over);
    }

    private float Glided(int axis, ref float speed, float time)
    {
        // While time stands still nothing glides, and nothing can be divided by it.
        if (time <= 0)
            return 0;
        if (!(axis == 0 ? Horizontal : Vertical))
            return speed = 0;
        var over = Elastic ? Excess(axis, 0) : 0;
        if (MathF.Abs(over) > 0.1f)
            return Smooth.Damp(over, 0, ref speed, SpringTime, time) - over;
        if (!Inertia || MathF.Abs(speed) < 1)
        {
            speed = 0;
            return -over;
        }

        var left = MathF.Pow(Glide, time);
        var way = speed * (left - 1) / MathF.Log(Glide);
        speed *= left;
        return way;
    }

    private void Shift(float x, float y)
    {
        if (Content != null && (x != 0 || y != 0))
            Content.AnchoredPosition += new Vector2(Horizontal ? x : 0, Vertical ? y : 0);
    }

    /// <summary>A finger on gliding content stops it, also when a button lies between.</summary>
    private bool IsHeld()
    {
        var pointers = World.Use<InputService>().Pointers;
        for (var i = 0; i < pointers.Count; i++)
        {
            if (pointers[i].IsDown && pointers[i].Dragged == Owner)
                return true;
        }

        return false;
    }
}
