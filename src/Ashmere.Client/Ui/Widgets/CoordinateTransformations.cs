namespace Ashmere.UX;

/// <summary>Finds where things on a canvas show on the screen. Keep one, and it allocates nothing.</summary>
public sealed class CoordinateTransformations
{
    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public Vector3[] WorldCorners { get; } = new Vector3[4];

    /// <summary>Lower left and upper right, in pixels.</summary>
    public Vector2[] ScreenCorners { get; } = new Vector2[2];

    /// <summary>In pixels: x, y, width and height.</summary>
    public Vector4 ScreenRect { get; private set; }

    public Vector4 CalcScreenRect(UiRect rect, Canvas canvas)
    {
        rect.WorldCorners(WorldCorners);
        Vector2 low = ScreenCorners[0] = canvas.WorldToScreen(WorldCorners[0]), high = ScreenCorners[1] = canvas.WorldToScreen(WorldCorners[2]);
        return ScreenRect = new Vector4(low, high.X - low.X, high.Y - low.Y);
    }

    /// <summary>A point of the rectangle, chosen by two shares of its size, as shares of the screen.</summary>
    public Vector2 GetViewportPoint(UiRect rect, Canvas canvas, float xAlign, float yAlign)
    {
        var shown = CalcScreenRect(rect, canvas);
        return new Vector2(shown.X + shown.Z * xAlign, shown.Y + shown.W * yAlign) / World.Current.Use<Screen>().Size;
    }
}
