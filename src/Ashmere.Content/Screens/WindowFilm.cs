namespace Ashmere.Content.Screens;

/// <summary>Lets a camera draw onto a canvas, as large and as sharp as the picture shows there.</summary>
public sealed class WindowFilm : SceneComponent
{
    public required Camera Camera { get; set; }

    public required UiImage Image { get; set; }

    protected override void OnEnable() => Fit();

    protected override void OnRectResized() => Fit();

    protected override void OnFrame() => Fit();

    protected override void OnDestroy() => Camera.Target?.Release();

    private void Fit()
    {
        var size = Vector2.Max(Vector2.Round(Image.Rect.Size * (Owner.GetAbove<Canvas>()?.ScaleFactor ?? 1)), Vector2.One);
        if (Camera.Target is { } last && last.Width == (int)size.X && last.Height == (int)size.Y)
            return;
        Camera.Target?.Release();
        Image.Sprite = Camera.Target = Picture.ForCamera((int)size.X, (int)size.Y);
    }
}
