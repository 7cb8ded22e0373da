namespace Ashmere.Content.Screens;

/// <summary>Lets a camera draw onto a canvas, as large as its place there and as sharp as the window.</summary>
public sealed class WindowFilm : SceneComponent
{
    private Vector2 _size;

    public required Camera Camera { get; set; }

    public required UiImage Image { get; set; }

    /// <summary>Until it has a place it would draw over the window. A small picture will do for its first frame.</summary>
    protected override void OnEnable()
    {
        if (Camera.Target == null)
            Fit(Vector2.Round(World.Use<Screen>().Size / 4));
    }

    protected override void OnFrame()
    {
        var size = Vector2.Round(Image.Rect.Size * Owner.GetAbove<Canvas>()!.ScaleFactor);
        if (_size != size && size is { X: >= 1, Y: >= 1 })
            Fit(size);
    }

    protected override void OnDestroy() => Camera.Target?.Release();

    private void Fit(Vector2 size)
    {
        _size = size;
        Camera.Target?.Release();
        Image.Sprite = Camera.Target = Picture.ForCamera((int)_size.X, (int)_size.Y);
    }
}
