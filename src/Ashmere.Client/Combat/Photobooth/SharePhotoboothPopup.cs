/*
 * Shows a still picture from its file, or loops the recorder's film, and leaves the work to its
 * opener. A click on share or save covers the popup and raises the event; the opener calls
 * ShareDismissed when that work is over, which brings the buttons back. Initialize decides between
 * picture and film and must find a recorder, or the popup closes.
 */
namespace Ashmere.UX.Popup;

using Ashmere.Combat;
using Korvane.Sdk.Logging;

/// <summary>Shows the picture that was just taken. What its buttons do is for whoever opened it.</summary>
public sealed class SharePhotoboothPopup : PopupBase
{
    private static readonly ILog s_log = LogManager.GetLogger<SharePhotoboothPopup>();

    /// <summary>
    /// _canShare is false until Initialize has found a recorder, and OnOpen closes the popup as
    /// long as it is.
    /// </summary>
    private bool _isStillImage, _canShare;

    /// <summary>
    /// Initialize assigns this outright, so a handler added before that call is lost; add others
    /// afterwards.
    /// </summary>
    public event Action? CloseAction;

    /// <summary>Whether it is a picture; otherwise a film.</summary>
    public event Action<bool>? ShareAction, SaveAction;

    public UiImage ScreenshotImage { get; set; } = null!;

    public VideoPlayer VideoPlayer { get; set; } = null!;
    public UiImage VideoTarget { get; set; } = null!;

    public SceneObject Buttons { get; set; } = null!;
    public SceneObject ProcessingOverlay { get; set; } = null!;

    /// <summary>Keeps the proportions of the screen.</summary>
    public AspectFitter ContentContainer { get; set; } = null!;

    public void Initialize(CommandPipeline pipeline, bool stillImage, PhotoboothController photoboothController, Action? onClose) =>
        Initialize(photoboothController.ScreenRecordController, stillImage, photoboothController.FilePath, onClose);

    /// <param name="recorder">Without one nothing can be shared.</param>
    /// <param name="stillImage">A picture; otherwise a film.</param>
    /// <param name="picture">Its file.</param>
    /// <param name="onClose">What follows.</param>
    public void Initialize(IScreenRecordController? recorder, bool stillImage, string picture, Action? onClose)
    {
        _canShare = recorder != null;
        if (!_canShare)
        {
            // Here onClose is called directly, because CloseAction hasn't been set yet.
            PopupManager.Instance.Close(this);
            onClose?.Invoke();
            return;
        }

        (_isStillImage, CloseAction) = (stillImage, onClose);
        var screen = World.Use<Screen>().Size;
        ContentContainer.Ratio = screen.X / screen.Y;
        (ScreenshotImage.Owner.Active, VideoTarget.Owner.Active) = (stillImage, !stillImage);
        if (stillImage)
            ScreenshotImage.Sprite = Load(picture);
        else
            ShowFilm(recorder!);
        // Starts with the buttons shown and the overlay off, whatever an earlier use left behind.
        ShareDismissed();
    }

    public void OnShareClicked()
    {
        // Before the event, so that a handler which calls ShareDismissed at once isn't overruled
        // by the overlay. OnSaveClicked keeps the same order.
        ShowWork();
        ShareAction?.Invoke(_isStillImage);
    }

    public void OnSaveClicked()
    {
        ShowWork();
        SaveAction?.Invoke(_isStillImage);
    }

    public void OnCloseClicked()
    {
        // Hides the buttons against a second click. The popup doesn't close itself here; that is
        // up to the handler.
        Buttons.Active = false;
        CloseAction?.Invoke();
    }

    /// <summary>Whatever the player began is over.</summary>
    public void ShareDismissed() => (Buttons.Active, ProcessingOverlay.Active) = (true, false);

    public override void OnOpen()
    {
        base.OnOpen();
        if (!_canShare)
            PopupManager.Instance.Close(this);
    }

    public override void OnClose()
    {
        ScreenshotImage.Sprite = null;
        // Stops before the picture it draws into is released. For a still picture there may be no
        // target, hence the null check.
        VideoPlayer.Stop();
        VideoPlayer.Target?.Release();
        base.OnClose();
    }

    private void ShowFilm(IScreenRecordController recorder)
    {
        var size = recorder.VideoCaptureSize;
        // The player draws into the same picture that the image shows, so frames appear without
        // copying. If the file is missing, nothing is played into it.
        VideoTarget.Sprite = VideoPlayer.Target = new Picture((int)size.X, (int)size.Y) { Moves = true };
        VideoPlayer.Loops = true;
        if (File.Exists(recorder.VideoPath))
            VideoPlayer.Play(recorder.VideoPath);
    }

    private Picture? Load(string path)
    {
        // A missing file gives null, which leaves the image without a sprite; the popup stays open
        // all the same.
        var picture = File.Exists(path) ? World.Use<PictureReader>().Read(File.ReadAllBytes(path), path) : null;
        if (picture == null)
            s_log.Info(() => "Screenshot image not found");
        return picture;
    }

    private void ShowWork() => (Buttons.Active, ProcessingOverlay.Active) = (false, true);
}
