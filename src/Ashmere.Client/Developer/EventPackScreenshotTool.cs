/*
 * Renders the scene camera into a large off-screen picture with a clear background and saves it as
 * a PNG. TakeScreenshot starts the routine Take, which borrows the camera, waits for the pixels
 * and puts the camera's settings back.
 */
namespace Ashmere.Client.Services;

using System.Globalization;

/// <summary>Writes large pictures of a scene without its background, for the art of events.</summary>
public sealed class EventPackScreenshotTool : SceneComponent
{
    private bool _screenshotInProgress;
    private int _screenshotIndex;

    public int Width { get; set; } = 4096;
    public int Height { get; set; } = 4096;
    public Camera SceneCamera { get; set; } = null!;

    /// <summary>Is left out of the picture.</summary>
    public SceneObject? Background { get; set; }

    /// <summary>Into the working directory, as screenshot0.png and so on.</summary>
    public void TakeScreenshot()
    {
        // A second run during the first would remember the borrowed settings as the camera's own
        // and restore those.
        if (!_screenshotInProgress)
            StartRoutine(Take());
    }

    private IEnumerator Take()
    {
        _screenshotInProgress = true;
        var picture = Picture.ForCamera(Width, Height);
        (var background, var color, var target) = (SceneCamera.Background, SceneCamera.BackgroundColor, SceneCamera.Target);
        (SceneCamera.Background, SceneCamera.BackgroundColor, SceneCamera.Target) = (CameraBackground.Color, Color.Clear, picture);
        Background?.Active = false;
        picture.WantsPixels = true;
        // The wait lasts until the request for pixels has been cleared elsewhere, which may take
        // more than one frame.
        while (picture.WantsPixels)
            yield return Wait.EndOfFrame;
        (SceneCamera.Background, SceneCamera.BackgroundColor, SceneCamera.Target) = (background, color, target);
        Background?.Active = true;
        // The index grows with each picture and starts at 0 again with a new component.
        Png.Save(picture, string.Create(CultureInfo.InvariantCulture, $"screenshot{_screenshotIndex++}.png"));
        picture.Release();
        _screenshotInProgress = false;
    }
}
