using System.Numerics;

namespace Korvane.Engine;

/// <summary>
/// Fills a canvas's draw list. Graphics add their elements in units of their own rectangle; turning, opacity and
/// clipping are done here.
/// </summary>
public sealed class UiPainter
{
    private Matrix4x4 _worldToPixels, _toPixels;
    private Vector2 _corner;
    private Vector4 _clip;
    private UiElement _outside;

    internal UiDrawList List { get; } = new();

    /// <summary>The size of the rectangle that is being drawn.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>
    /// A new element to colour, its lower left corner seen from that of the rectangle. Softness and outlines reach over
    /// the given size: say by how much.
    /// </summary>
    public ref UiElement Add(UiElementKind kind, Vector2 corner, Vector2 size, float reach = 0)
    {
        Vector2 from = _corner + corner;
        Vector2 origin = Project(from);
        Vector2 unit = new(size.X > 0 ? size.X : 1, size.Y > 0 ? size.Y : 1);
        Vector2 axisX = (Project(from + new Vector2(unit.X, 0)) - origin) / unit.X;
        Vector2 axisY = (Project(from + new Vector2(0, unit.Y)) - origin) / unit.Y;

        // The pixels it covers at most, to leave out what nobody would see.
        Vector2 half = (size / 2) + new Vector2(reach);
        Vector2 middle = origin + axisX * size.X / 2 + axisY * size.Y / 2;
        Vector2 extent = Vector2.Abs(axisX) * half.X + Vector2.Abs(axisY) * half.Y;
        bool seen = middle.X + extent.X > _clip.X && middle.Y + extent.Y > _clip.Y
            && middle.X - extent.X < _clip.Z && middle.Y - extent.Y < _clip.W;

        _outside = default;
        ref UiElement element = ref seen ? ref List.Add() : ref _outside;
        element.Kind = kind;
        element.Origin = origin;
        element.AxisX = axisX;
        element.AxisY = axisY;
        element.Size = size;
        element.Clip = _clip;
        return ref element;
    }

    internal void Paint(Canvas canvas, Vector2 screen)
    {
        List.Clear();
        if (!canvas.Draws)
            return;
        _worldToPixels = canvas.WorldToPixels;
        Visit(canvas.Transform, canvas, 1, new Vector4(0, 0, screen.X, screen.Y));
    }

    private void Visit(Transform node, Canvas canvas, float alpha, Vector4 clip)
    {
        SceneObject owner = node.Owner;
        if (!owner.Active)
            return;
        if (node is UiRect rect)
        {
            // An inner canvas paints itself.
            if (rect != canvas.Transform && owner.Get<Canvas>() != null)
                return;
            rect.Take(Stale.Picture);
            bool masks = false;
            bool placed = false;
            IReadOnlyList<SceneComponent> components = owner.Components;
            for (int i = 0; i < components.Count; i++)
            {
                SceneComponent component = components[i];
                if (!component.Enabled)
                    continue;
                switch (component)
                {
                    case UiGroup group:
                        alpha = group.IgnoreParents ? group.Alpha : alpha * group.Alpha;
                        break;
                    case UiMask:
                        masks = true;
                        break;
                    case UiGraphic graphic when alpha > 0:
                        if (!placed)
                            StepInto(rect);
                        placed = true;
                        Draw(graphic, alpha, clip);
                        break;
                }
            }

            if (masks)
            {
                if (!placed)
                    StepInto(rect);
                clip = Cut(clip, Vector2.Zero, rect.Size);
            }
        }

        for (int i = 0; i < node.ChildCount; i++)
            Visit(node.Children[i], canvas, alpha, clip);
    }

    private void StepInto(UiRect rect)
    {
        _toPixels = rect.LocalToWorld * _worldToPixels;
        _corner = rect.Corner;
        Size = rect.Size;
    }

    private void Draw(UiGraphic graphic, float alpha, Vector4 clip)
    {
        int first = List.Count;
        _clip = clip;
        if (graphic.FillAmount < 1)
        {
            Vector2 left = Size * (1 - graphic.FillAmount);
            switch (graphic.FillFrom)
            {
                case FillFrom.Left: _clip = Cut(clip, Vector2.Zero, Size with { X = Size.X - left.X }); break;
                case FillFrom.Right: _clip = Cut(clip, new Vector2(left.X, 0), Size); break;
                case FillFrom.Bottom: _clip = Cut(clip, Vector2.Zero, Size with { Y = Size.Y - left.Y }); break;
                case FillFrom.Top: _clip = Cut(clip, new Vector2(0, left.Y), Size); break;
            }
        }

        graphic.Paint(this);
        if (alpha == 1)
            return;
        Span<UiElement> added = List.From(first);
        for (int i = 0; i < added.Length; i++)
        {
            ref UiElement element = ref added[i];
            element.Top = element.Top.WithAlpha(element.Top.A * alpha);
            element.Bottom = element.Bottom.WithAlpha(element.Bottom.A * alpha);
            element.BorderColor = element.BorderColor.WithAlpha(element.BorderColor.A * alpha);
        }
    }

    /// <summary>What is left of a clip inside a part of the current rectangle.</summary>
    private Vector4 Cut(Vector4 clip, Vector2 low, Vector2 high)
    {
        Vector2 a = Project(_corner + low), b = Project(_corner + high);
        Vector2 min = Vector2.Min(a, b), max = Vector2.Max(a, b);
        return new Vector4(Math.Max(clip.X, min.X), Math.Max(clip.Y, min.Y), Math.Min(clip.Z, max.X), Math.Min(clip.W, max.Y));
    }

    private Vector2 Project(Vector2 point)
    {
        var seen = Vector4.Transform(point, _toPixels);
        return new Vector2(seen.X, seen.Y) / seen.W;
    }
}
