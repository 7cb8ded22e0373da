namespace Korvane.Sdk.UX.Popup;

using Korvane.Engine;

public sealed partial class PopupManager
{
    /// <summary>Which layers of the scene popups cover, and which they also bar from fingers while they still move.</summary>
    public delegate void OnHideMaskUpdated(int hideMask, int transitionMask);

    /// <summary>In every frame, after all updates.</summary>
    public event OnHideMaskUpdated? HideMaskUpdated;

    public event OnPopupCameraEnabled? PostPopupCameraEnabled;
    public event OnPopupCameraEnabled? PostPopupCameraDisabled;

    /// <summary>The cameras that draw popups, in the order in which they came.</summary>
    public List<Camera> PopupCameras { get; } = [];

    public Camera? FindPopupCamera(int cameraMask, CameraSearchMode searchMode) => searchMode switch
    {
        CameraSearchMode.BottomToTop => PopupCameras.Find(c => (c.CullingMask & cameraMask) != 0),
        CameraSearchMode.TopToBottom => PopupCameras.FindLast(c => (c.CullingMask & cameraMask) != 0),
        _ => null,
    };

    public void PopupCameraEnabled(Camera camera)
    {
        PopupCameras.Add(camera);
        s_log.Trace(() => $"Enabling camera: {camera.Owner.Name} (mask {camera.CullingMask})");
        foreach (var popup in _openPopups.Concat(_openHuds))
        {
            float distance = (popup.SortOnTopDepth ? 50 : 100) + popup.SortingOrder;
            foreach (var definition in popup.CanvasDefs)
            {
                if (definition.Canvas is not { } canvas)
                    continue;
                if ((definition.CameraHint & camera.CullingMask) != 0)
                {
                    canvas.Camera = camera;
                    canvas.Mode = CanvasMode.Camera;
                    s_log.Trace(() => $"Assigning camera: {camera.Owner.Name} (mask {camera.CullingMask}) to {popup.GetType().Name} "
                        + $"canvas {canvas.Owner.Name} (hint {definition.CameraHint}) root {popup.Owner.Name}");
                }

                canvas.PlaneDistance = distance--;
            }
        }

        PostPopupCameraEnabled?.Invoke(camera);
    }

    public void PopupCameraDisabled(Camera camera)
    {
        PopupCameras.Remove(camera);
        PostPopupCameraDisabled?.Invoke(camera);
    }

    protected override void OnLateFrame()
    {
        if (HideMaskUpdated == null)
            return;
        int hideMask = 0, transitionMask = 0;
        foreach (var popup in _visiblePopups)
        {
            transitionMask |= popup.HideLayers;
            if (!_transitioningPopups.Contains(popup))
                hideMask |= popup.HideLayers;
        }

        HideMaskUpdated(hideMask, transitionMask);
    }
}
