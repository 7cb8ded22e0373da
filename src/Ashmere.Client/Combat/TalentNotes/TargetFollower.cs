/*
 * Moves its own rectangle over a world position in each late frame, by way of screen pixels and
 * the coordinates of the canvas above its owner.
 */
namespace Ashmere.UX.Popup;

/// <summary>Keeps a part of a canvas over something in the world.</summary>
public sealed class TargetFollower : UiComponent
{
    private static readonly Vector3 s_offset = new(0, 0.3f, 0);

    private Transform? _target;
    private Camera? _camera;
    private Canvas? _canvas;

    public void Initialize(Transform target, Camera camera)
    {
        (_target, _camera, _canvas) = (target, camera, Owner.GetAbove<Canvas>());
        OnLateFrame();
    }

    protected override void OnLateFrame()
    {
        // Once the target is destroyed the rectangle stays where it last stood.
        if (_target is not { Owner.Destroyed: false } target || _canvas == null)
            return;
        var pixel = _camera!.WorldToScreen(target.Position + s_offset);
        Rect.AnchoredPosition = _canvas.ScreenToCanvas(new Vector2(pixel.X, pixel.Y));
    }
}
