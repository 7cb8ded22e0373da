namespace Korvane.Sdk.UX.Popup;

using Korvane.Engine;

/// <summary>Lets a canvas that belongs to no popup be drawn by one of the popup cameras.</summary>
public sealed class FindPopupCamera : SceneComponent
{
    public Canvas? Canvas { get; set; }

    /// <summary>Which cameras fit; 0 takes the layers of the canvas's own camera.</summary>
    public int CameraMask { get; set; }

    public PopupManager.CameraSearchMode CameraSearchMode { get; set; }

    public Camera? CanvasCamera
    {
        get
        {
            if (Canvas is { Camera: null })
                SearchCamera(forceSearch: true);
            return Canvas?.Camera;
        }
    }

    public void SearchCamera(bool forceSearch)
    {
        if (CameraMask == 0 || Canvas == null || (Canvas.Mode != CanvasMode.Camera && !forceSearch))
            return;
        if (PopupManager.Instance.FindPopupCamera(CameraMask, CameraSearchMode) is { } camera)
            Canvas.Camera = camera;
    }

    protected override void OnCreate()
    {
        Canvas ??= Get<Canvas>();
        if (CameraMask == 0)
            CameraMask = Canvas?.Camera?.CullingMask ?? 0;
    }

    protected override void OnEnable()
    {
        SearchCamera(forceSearch: false);
        PopupManager.Instance.PostPopupCameraEnabled += OnPopupCameraEnabled;
        PopupManager.Instance.PostPopupCameraDisabled += OnPopUpCameraDisabled;
    }

    protected override void OnDisable()
    {
        if (PopupManager.Instance is not { } manager)
            return;
        manager.PostPopupCameraEnabled -= OnPopupCameraEnabled;
        manager.PostPopupCameraDisabled -= OnPopUpCameraDisabled;
    }

    private void OnPopupCameraEnabled(Camera camera)
    {
        if (Canvas is { Mode: CanvasMode.Camera } && (camera.CullingMask & CameraMask) != 0)
            Canvas.Camera = camera;
    }

    private void OnPopUpCameraDisabled(Camera camera)
    {
        if (Canvas?.Camera == camera)
            SearchCamera(forceSearch: true);
    }
}
