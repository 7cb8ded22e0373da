namespace Korvane.Sdk.UX.Popup;

using Korvane.Engine;

/// <summary>Makes the camera on its object one of those that draw popups.</summary>
public sealed class PopupCamera : SceneComponent
{
    public Camera? Camera { get; set; }

    protected override void OnEnable()
    {
        Camera ??= Get<Camera>();
        PopupManager.Instance.PopupCameraEnabled(Camera!);
    }

    protected override void OnDisable() => PopupManager.Instance?.PopupCameraDisabled(Camera!);
}
