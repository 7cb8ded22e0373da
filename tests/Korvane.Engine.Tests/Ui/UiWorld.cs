namespace Korvane.Engine.Tests;

/// <summary>A world with one overlay canvas on a screen of 1080 × 1920 pixels, so that units are pixels.</summary>
internal sealed class UiWorld
{
    public UiWorld()
    {
        Canvas = new UiNode("Canvas").Add(new Canvas());
        World.ActiveScene.Add(Canvas.Owner);
    }

    public World World { get; } = new();
    public Canvas Canvas { get; }

    public T Show<T>(T item) where T : SceneObject
    {
        Canvas.Owner.AddChild(item);
        World.Frame(0.02f);
        return item;
    }

    public void Frame(int count = 1)
    {
        for (var i = 0; i < count; i++)
            World.Frame(0.02f);
    }

    /// <summary>Left, bottom, width and height on the screen.</summary>
    public Vector4 Place(SceneObject item)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        item.Rect().WorldCorners(corners);
        Vector2 low = Canvas.WorldToScreen(corners[0]), high = Canvas.WorldToScreen(corners[2]);
        return new Vector4(MathF.Round(low.X, 2), MathF.Round(low.Y, 2), MathF.Round(high.X - low.X, 2), MathF.Round(high.Y - low.Y, 2));
    }
}
