namespace Korvane.Engine;

using System.Numerics;

/// <summary>Short ways to place objects with a <see cref="UiRect"/> while a tree is written. Each answers its object.</summary>
public static class Placing
{
    /// <summary>Hands out the object or component in the middle of a tree: `new UiText { … }.Out(out var title)`.</summary>
    public static T Out<T>(this T item, out T variable) where T : SceneEntity => variable = item;

    public static UiRect Rect(this SceneObject item) => item.Transform as UiRect
        ?? throw new InvalidOperationException($"'{item.Name}' has no UiRect: make it with new UiNode().");

    /// <summary>The size; 0 leaves a side to the content inside rows and columns.</summary>
    public static T Size<T>(this T item, float width, float height) where T : SceneObject
    {
        item.Rect().SizeDelta = new Vector2(width, height);
        return item;
    }

    /// <summary>
    /// Hangs the same point of the object and of its parent together, the object moved right and up from there.
    /// </summary>
    public static T Anchor<T>(this T item, Vector2 point, float right = 0, float up = 0) where T : SceneObject =>
        item.Anchor(point, point, right, up);

    /// <summary>Hangs a point of the object to a point of its parent, moved right and up from there.</summary>
    public static T Anchor<T>(this T item, Vector2 ofParent, Vector2 ofItem, float right = 0, float up = 0) where T : SceneObject
    {
        var rect = item.Rect();
        rect.AnchorMin = rect.AnchorMax = ofParent;
        rect.Pivot = ofItem;
        rect.AnchoredPosition = new Vector2(right, up);
        return item;
    }

    /// <summary>As large as the parent, less a margin all round.</summary>
    public static T Fill<T>(this T item, float margin = 0) where T : SceneObject => item.Fill(margin, margin, margin, margin);

    /// <summary>As large as the parent, less these margins.</summary>
    public static T Fill<T>(this T item, float left, float top, float right, float bottom) where T : SceneObject =>
        item.Span(Vector2.Zero, Vector2.One, left, top, right, bottom);

    /// <summary>Along the parent's upper edge, this high. Grows downwards.</summary>
    public static T Top<T>(this T item, float height, float margin = 0, float side = 0) where T : SceneObject =>
        item.Span(new Vector2(0, 1), Vector2.One, side, margin, side, -margin - height, At.Top);

    /// <summary>Along the parent's lower edge, this high.</summary>
    public static T Bottom<T>(this T item, float height, float margin = 0, float side = 0) where T : SceneObject =>
        item.Span(Vector2.Zero, new Vector2(1, 0), side, -margin - height, side, margin, At.Bottom);

    /// <summary>Along the parent's left edge, this wide.</summary>
    public static T Left<T>(this T item, float width, float margin = 0, float side = 0) where T : SceneObject =>
        item.Span(Vector2.Zero, new Vector2(0, 1), margin, side, -margin - width, side, At.Left);

    /// <summary>Along the parent's right edge, this wide.</summary>
    public static T Right<T>(this T item, float width, float margin = 0, float side = 0) where T : SceneObject =>
        item.Span(new Vector2(1, 0), Vector2.One, -margin - width, side, margin, side, At.Right);

    /// <summary>Between two points of the parent, less margins; below 0 they reach over. It turns about and grows from its pivot.</summary>
    public static T Span<T>(
        this T item, Vector2 lower, Vector2 upper, float left = 0, float top = 0, float right = 0, float bottom = 0, Vector2? pivot = null)
        where T : SceneObject
    {
        var rect = item.Rect();
        rect.Pivot = pivot ?? At.Middle;
        rect.AnchorMin = lower;
        rect.AnchorMax = upper;
        rect.OffsetMin = new Vector2(left, bottom);
        rect.OffsetMax = new Vector2(-right, -top);
        return item;
    }

    /// <summary>Inside a row or column: takes this share of the room that the others leave.</summary>
    public static T Grow<T>(this T item, float share = 1) where T : SceneObject
    {
        item.Rect().Grow = share;
        return item;
    }

    /// <summary>Outside rows and columns: as large as its content needs.</summary>
    public static T Fit<T>(this T item, bool width = true, bool height = true) where T : SceneObject
    {
        item.Add(new SizeFitter { Width = width, Height = height });
        return item;
    }

    public static T MinSize<T>(this T item, float width, float height) where T : SceneObject
    {
        item.Rect().MinSize = new Vector2(width, height);
        return item;
    }

    /// <summary>Rows, columns and grids pass the object over; its anchors hold.</summary>
    public static T Free<T>(this T item) where T : SceneObject
    {
        item.Rect().InLayout = false;
        return item;
    }

    public static T Hidden<T>(this T item) where T : SceneObject
    {
        item.Active = false;
        return item;
    }
}
