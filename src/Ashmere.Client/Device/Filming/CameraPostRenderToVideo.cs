/*
 * Makes the camera draw into a picture of the recorder's size and hands over that same picture in
 * each late frame. Without a recorder it does nothing.
 */
namespace Ashmere.Combat;

using Korvane.Sdk.Logging;

/// <summary>Hands a recorder what the camera beside it draws, frame by frame.</summary>
public sealed class CameraPostRenderToVideo : SceneComponent
{
    private static readonly ILog s_log = LogManager.GetLogger<CameraPostRenderToVideo>();

    private Camera? _camera;
    private Picture? _copy;

    public IScreenRecordController? ScreenRecordController { get; set; }

    protected override void OnLateFrame()
    {
        if (ScreenRecordController is not { } recorder)
            return;
        _camera ??= Get<Camera>()!;
        if (_copy == null)
        {
            var size = recorder.VideoCaptureSize;
            // The size is read only when the picture is made; a new one takes effect after
            // disabling and enabling.
            _camera.Film = _copy = Picture.ForCamera((int)size.X, (int)size.Y);
            s_log.Info(() => $"Video recording post render hook added to camera {_camera.Owner.Name} and size set to {_copy.Width} x {_copy.Height}");
        }

        recorder.CaptureTexture(_copy);
    }

    protected override void OnDisable()
    {
        // Detached before the release, so that the camera doesn't keep a released picture.
        _camera?.Film = null;
        _copy?.Release();
        _copy = null;
    }
}
