namespace Korvane.Engine;

using System.Numerics;

/// <summary>
/// Fills a canvas's draw list. Graphics add their elements in units of their own rectangle; turning, opacity and
/// clipping are done here. What a mask hides is passed over until it changes or comes into sight, and what only moved
/// below a mask is taken over from the list before.
/// </summary>
public sealed class UiPainter
{
    private static readonly Vector4 s_nowhere = new(float.PositiveInfinity, float.PositiveInfinity, float.NegativeInfinity, float.NegativeInfinity);

    // Numbers the lists of all canvases, since rectangles may change from one to another.
    private static int s_lists;

    private readonly Action<SceneComponent> _paint;
    private UiDrawList _lastList = new();
    private int _number, _lastNumber;
    private Matrix4x4 _worldToPixels;
    private Vector2 _origin, _axisX, _axisY;
    private Vector4 _clip;

    // Takes what is left out of the list.
    private UiElement _unseen;

    // The pixels that the elements of the current rectangle, and of those below it, reach: lowest and highest.
    private Vector4 _reach;

    internal UiPainter() => _paint = graphic => ((UiGraphic)graphic).Paint(this);

    internal UiDrawList List { get; private set; } = new();

    /// <summary>The size of the rectangle that is being drawn.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>
    /// A new element to colour, its lower left corner seen from that of the rectangle. Softness and outlines reach over
    /// the given size: say by how much.
    /// </summary>
    public ref UiElement Add(UiElementKind kind, Vector2 corner, Vector2 size, float reach = 0)
    {
        var origin = _origin + _axisX * corner.X + _axisY * corner.Y;

        // What nobody would see is left out.
        var half = size / 2 + new Vector2(reach);
        var middle = origin + (_axisX * size.X + _axisY * size.Y) / 2;
        var extent = Vector2.Abs(_axisX) * half.X + Vector2.Abs(_axisY) * half.Y;
        var box = Box(middle - extent, middle + extent);
        _reach = Union(_reach, box);

        ref var element = ref Overlap(box, _clip) ? ref List.Add() : ref _unseen;
        element.Kind = kind;
        element.Origin = origin;
        element.AxisX = _axisX;
        element.AxisY = _axisY;
        element.Size = size;
        element.Clip = _clip;
        return ref element;
    }

    /// <summary>Adds a letter or icon of a size, its pen at a point of the rectangle.</summary>
    public ref UiElement AddGlyph(in Glyph glyph, Vector2 pen, float size, Color color)
    {
        if (glyph.Picture == null)
            return ref _unseen;
        ref var element = ref Add(UiElementKind.Glyph, pen + glyph.Offset * size, glyph.Size * size);
        element.Picture = glyph.Picture;
        element.Source = glyph.Source;
        element.Top = element.Bottom = color;
        return ref element;
    }

    internal void Paint(Canvas canvas)
    {
        (List, _lastList) = (_lastList, List);
        (_number, _lastNumber) = (Interlocked.Increment(ref s_lists), _number);
        List.Clear();
        if (!canvas.Draws)
            return;
        _worldToPixels = canvas.WorldToPixels;
        Visit(canvas.Transform, canvas, 1, 0, Box(Vector2.Zero, canvas.PixelSize), masked: false);
    }

    private static Vector4 Box(Vector2 low, Vector2 high) => new(low.X, low.Y, high.X, high.Y);

    private static bool Overlap(Vector4 a, Vector4 b) => a.Z > b.X && a.W > b.Y && a.X < b.Z && a.Y < b.W;

    private static Vector4 Union(Vector4 a, Vector4 b) =>
        new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Max(a.Z, b.Z), MathF.Max(a.W, b.W));

    private void Visit(Transform node, Canvas canvas, float alpha, float grey, Vector4 clip, bool masked)
    {
        if (!node.Owner.Active)
            return;
        if (node is UiRect rect)
        {
            Visit(rect, canvas, alpha, grey, clip, masked);
            return;
        }

        for (var i = 0; i < node.ChildCount; i++)
            Visit(node.Children[i], canvas, alpha, grey, clip, masked);
    }

    private void Visit(UiRect rect, Canvas canvas, float alpha, float grey, Vector4 clip, bool masked)
    {
        if (masked && (!StepInto(rect) || TakeOver(rect, alpha, grey, clip)))
            return;
        (var outerClip, var alphaAbove, var greyAbove) = (clip, alpha, grey);
        bool masks = false, shows = false;
        var components = rect.Owner.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component is Canvas && component != canvas)
                return;
            if (!component.Enabled)
                continue;
            if (component is UiGroup group)
            {
                alpha = group.IgnoreParents ? group.Alpha : alpha * group.Alpha;
                grey = group.IgnoreParents ? group.Grey : Math.Max(grey, group.Grey);
            }

            masks |= component is UiMask;
            shows |= component is UiGraphic;
        }

        rect.Take(Stale.Picture);
        if (!masked && (masks || shows) && !StepInto(rect))
            return;
        (var outer, var origin, var axisX, var axisY) = (_reach, _origin, _axisX, _axisY);
        _reach = s_nowhere;
        var first = List.Count;
        for (var i = 0; shows && alpha > 0 && i < components.Count; i++)
        {
            if (components[i] is UiGraphic { Enabled: true } graphic)
                Draw(graphic, alpha, grey, clip);
        }

        if (masks)
            clip = Cut(clip, Vector2.Zero, rect.Size);
        for (var i = 0; i < rect.ChildCount; i++)
            Visit(rect.Children[i], canvas, alpha, grey, clip, masked || masks);
        rect.Painted = masked
            ? new Painting(axisX, axisY, _reach - Box(origin, origin), new(_number, first, List.Count - first, origin, outerClip, alphaAbove, greyAbove))
            : null;
        _reach = Union(outer, _reach);
    }

    /// <summary>
    /// Spares painting the current rectangle and what is below it, where nothing changed but the place: out of sight, or
    /// wholly in sight now and in the list before.
    /// </summary>
    private bool TakeOver(UiRect rect, float alpha, float grey, Vector4 clip)
    {
        if (rect.Is(Stale.Picture) || rect.Painted is not { } painting || !Same(painting.AxisX, _axisX) || !Same(painting.AxisY, _axisY))
            return false;
        // What was wholly faded from above has no reach to go by: it comes back without a change of its own.
        var old = painting.Excerpt;
        if (old.Alpha == 0 && alpha > 0)
            return false;
        var reach = painting.Reach + Box(_origin, _origin);
        if (Overlap(reach, clip))
        {
            if (old.List != _lastNumber || old.Alpha != alpha || old.Grey != grey
                || !Holds(clip, reach) || !Holds(old.Clip, painting.Reach + Box(old.Origin, old.Origin)))
                return false;
            rect.Painted = painting with { Excerpt = old with { List = _number, First = List.Count, Origin = _origin, Clip = clip } };
            Repeat(old, clip);
        }

        _reach = Union(_reach, reach);
        return true;

        static bool Same(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-8f;
        static bool Holds(Vector4 outer, Vector4 inner) => inner.X >= outer.X && inner.Y >= outer.Y && inner.Z <= outer.Z && inner.W <= outer.W;
    }

    private void Repeat(in Excerpt old, Vector4 clip)
    {
        var way = _origin - old.Origin;
        foreach (ref readonly var before in _lastList.Elements.Slice(old.First, old.Count))
        {
            ref var element = ref List.Add();
            element = before;
            element.Origin += way;
            element.Clip = before.Clip == old.Clip ? clip : before.Clip + Box(way, way);
        }
    }

    /// <summary>Finds where the rectangle's lower left corner and its axes lie on the screen. False behind the camera.</summary>
    private bool StepInto(UiRect rect)
    {
        Size = rect.Size;
        var toPixels = rect.LocalToWorld * _worldToPixels;
        if (toPixels.M44 <= 0)
            return false;
        var low = rect.Corner;
        _origin = Project(low, toPixels);
        float width = MathF.Max(Size.X, 1), height = MathF.Max(Size.Y, 1);
        _axisX = (Project(low + new Vector2(width, 0), toPixels) - _origin) / width;
        _axisY = (Project(low + new Vector2(0, height), toPixels) - _origin) / height;
        return true;
    }

    private void Draw(UiGraphic graphic, float alpha, float grey, Vector4 clip)
    {
        var first = List.Count;
        _clip = clip;
        if (graphic.FillAmount < 1)
        {
            var left = Size * (1 - graphic.FillAmount);
            switch (graphic.FillFrom)
            {
                case FillFrom.Left: _clip = Cut(clip, Vector2.Zero, Size with { X = Size.X - left.X }); break;
                case FillFrom.Right: _clip = Cut(clip, new Vector2(left.X, 0), Size); break;
                case FillFrom.Bottom: _clip = Cut(clip, Vector2.Zero, Size with { Y = Size.Y - left.Y }); break;
                case FillFrom.Top: _clip = Cut(clip, new Vector2(0, left.Y), Size); break;
            }
        }

        var sweep = graphic.FillFrom == FillFrom.Clockwise && graphic.FillAmount < 1 ? graphic.FillAmount : 1;
        if (sweep <= 0)
            return;
        graphic.Guard(_paint);
        if (alpha == 1 && sweep == 1 && grey == 0)
            return;
        var added = List.From(first);
        for (var i = 0; i < added.Length; i++)
        {
            ref var element = ref added[i];
            element.Sweep = sweep < 1 ? sweep : 0;
            element.Grey = grey;
            // What fades covers nothing.
            if (alpha < 1)
                element.Covered = Vector4.Zero;
            element.Top = element.Top.WithAlpha(element.Top.A * alpha);
            element.Bottom = element.Bottom.WithAlpha(element.Bottom.A * alpha);
            element.BorderColor = element.BorderColor.WithAlpha(element.BorderColor.A * alpha);
        }
    }

    /// <summary>What is left of a clip inside a part of the current rectangle.</summary>
    private Vector4 Cut(Vector4 clip, Vector2 low, Vector2 high)
    {
        Vector2 a = _origin + _axisX * low.X + _axisY * low.Y, b = _origin + _axisX * high.X + _axisY * high.Y;
        Vector2 min = Vector2.Min(a, b), max = Vector2.Max(a, b);
        return new Vector4(Math.Max(clip.X, min.X), Math.Max(clip.Y, min.Y), Math.Min(clip.Z, max.X), Math.Min(clip.W, max.Y));
    }

    private static Vector2 Project(Vector2 point, in Matrix4x4 toPixels)
    {
        var seen = Vector4.Transform(point, toPixels);
        return new Vector2(seen.X, seen.Y) / seen.W;
    }
}

/// <summary>How far a rectangle and all below it reached when they were painted last, in pixels from its lower left corner.</summary>
internal readonly record struct Painting(Vector2 AxisX, Vector2 AxisY, Vector4 Reach, Excerpt Excerpt);

/// <summary>The elements of a rectangle and all below it in one list, and what they were painted with from above.</summary>
internal readonly record struct Excerpt(int List, int First, int Count, Vector2 Origin, Vector4 Clip, float Alpha, float Grey);
