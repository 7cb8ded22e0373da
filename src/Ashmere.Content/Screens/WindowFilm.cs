namespace Ashmere.Content.Screens;

/// <summary>Lets a camera draw onto a canvas, as large and as sharp as the window is.</summary>
public sealed class WindowFilm : SceneComponent
{
    private Vector2 _size;

    public required Camera Camera { get; set; }

    public required UiImage Image { get; set; }

    protected override void OnEnable() => Fit();

    protected override void OnFrame()
    {
        if (_size != World.Use<Screen>().Size)
            Fit();
    }

    protected override void OnDestroy() => Camera.Target?.Release();

    private void Fit()
    {
        _size = World.Use<Screen>().Size;
        Camera.Target?.Release();
        Image.Sprite = Camera.Target = Picture.ForCamera((int)_size.X, (int)_size.Y);
    }
}
