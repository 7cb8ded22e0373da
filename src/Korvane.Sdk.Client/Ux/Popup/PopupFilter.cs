namespace Korvane.Sdk.UX.Popup;

using Korvane.Engine;

/// <summary>Switches a camera or canvas off while popups cover its layer.</summary>
public sealed class PopupFilter : SceneComponent
{
    private Camera? _camera;
    private int _cullingMask;
    private Canvas? _canvas;

    public bool DisableCamera { get; set; }
    public bool DisableCanvas { get; set; }

    /// <summary>Fingers are barred as soon as the popup begins to come, and until it has gone.</summary>
    public bool DisableRaycaster { get; set; }

    public void CheckHideMask(int hideMask, int transitionMask)
    {
        if (DisableCamera)
            _camera!.CullingMask = _cullingMask & ~hideMask;
        if (DisableCanvas)
            _canvas!.Draws = !Layers.Holds(hideMask, Owner.Layer);
        if (DisableRaycaster)
            _canvas!.TakesInput = !Layers.Holds(transitionMask, Owner.Layer);
    }

    protected override void OnCreate()
    {
        _camera = Get<Camera>();
        _canvas = Get<Canvas>();
        _cullingMask = _camera?.CullingMask ?? 0;
        DisableCamera &= _camera != null;
        DisableCanvas &= _canvas != null;
        DisableRaycaster &= _canvas != null;
    }

    protected override void OnEnable() => PopupManager.Instance.HideMaskUpdated += CheckHideMask;

    protected override void OnDisable()
    {
        if (PopupManager.Instance is { } manager)
            manager.HideMaskUpdated -= CheckHideMask;
    }
}
