/*
 * Turns the popup's progress, from 0 to 1, into movement: Show stores the newest share, and
 * OnFrame lets the crate, its shade and its sway follow smoothly.
 */
namespace Ashmere.Content.Screens;

/// <summary>Lets the crate down as far as the download is. It sways a little.</summary>
public sealed class CrateLook : SceneComponent
{
    private const float SwaySeconds = 3, Floor = 0.12f, LeastShade = 0.14f, MostShade = 0.5f;

    private float _progress, _shown;

    public ContentLoaderPopup Popup { get; set; } = null!;

    public SceneObject Crate { get; set; } = null!;

    /// <summary>Grows darker as the crate comes down.</summary>
    public MeshView Shade { get; set; } = null!;

    public Bar Bar { get; set; } = null!;

    protected override void OnEnable() => Popup.ProgressChanged += Show;

    protected override void OnDisable() => Popup.ProgressChanged -= Show;

    protected override void OnFrame()
    {
        // Closes a tenth of the gap in a frame of 1/60 s. The cap at 1 keeps a long frame from
        // overshooting.
        _shown += (_progress - _shown) * MathF.Min(1, World.Clock.UnscaledDelta * 6);
        Crate.Transform.LocalPosition = Crate.Transform.LocalPosition with { Y = float.Lerp(QuayStage.Height, Floor, _shown) };
        Shade.Color = Color.White.WithAlpha(float.Lerp(LeastShade, MostShade, _shown));
        // Swings up to one degree either way at the top and hangs still once landed.
        Crate.Transform.LocalAngles = new(0, 0, MathF.Sin((float)World.Clock.UnscaledTime * MathF.Tau / SwaySeconds) * (1 - _shown));
    }

    private void Show(float progress)
    {
        _progress = progress;
        Bar.Share = progress;
        // A fresh start puts the crate back up at once instead of letting it glide there.
        if (progress == 0)
            _shown = 0;
    }
}
