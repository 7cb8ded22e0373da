/*
 * Turns presses and the wheel into calls on the controller given to Init; without a live one an
 * update does nothing. Each update sends a single press through Follow, which moves _gesture from
 * None to Rotate or, once the hold timer has run out, lets HoldDrag go on. Pinch and wheel come
 * last and don't touch _gesture. The steps share _hold, _clickTarget and _grip, so their order
 * within an update matters.
 */
namespace Ashmere.UX.UserInput;

using Ashmere.Combat;
using Korvane.Sdk.UX.Input;

/// <summary>
/// One finger taps things, turns them, or takes them up after it was held still; two, or the wheel, make them larger or smaller.
/// </summary>
public sealed class PhotoboothControls : ControlBase
{
    private const float HoldDragTimerThreshold = 0.5f, DegreesPerPixel = 0.25f, Reach = 1000, ScalePerStep = 0.1f;

    private readonly int _hitMask = Layers.Mask("UI3D");
    private PhotoboothController? _controller;
    private Gesture _gesture;
    private SceneObject? _clickTarget;
    private Vector2 _grip;
    private float _prevDistance, _holdDragTimer;
    private bool _hold;

    public enum Gesture
    {
        None = 0,
        Rotate = 1,
        HoldDrag = 2,
    }

    public UXConfig UXConfig { get; set; } = new();

    /// <summary>Whether a finger that is held still takes things up.</summary>
    public bool DragEnabled { get; set; } = true;

    public void Init(PhotoboothController controller) => _controller = controller;

    protected override void ControlUpdate()
    {
        if (_controller.Alive() == null)
            return;
        var points = GetPresses();
        if (points is [var finger])
            Follow(finger);
        else if (points.Count == 0)
            _gesture = Gesture.None;

        // Runs after Follow, so a finger that was lifted or began to turn in this update has
        // already cleared _hold and can't take anything up.
        if (_hold && DragEnabled)
        {
            _holdDragTimer += World.Clock.Delta;
            if (_holdDragTimer > HoldDragTimerThreshold)
            {
                // Only an undecided press takes a thing up. From the next update on Follow sees
                // HoldDrag, and HandleHoldDrag clears _hold, which stops the timer.
                if (_gesture == Gesture.None)
                    TakeUp(points);
                _gesture = Gesture.HoldDrag;
            }
        }

        HandleZoom(points);
        if (World.Use<InputService>().Wheel is var steps and not 0)
            _controller!.ManipulateZoomRotation(steps * ScalePerStep, 0);
    }

    private void Follow(PointerData finger)
    {
        if (finger.CurrentPhase == PointerData.Phase.Started)
            PointerDown(finger);
        else if (finger.CurrentPhase == PointerData.Phase.Ended)
        {
            PointerUp();
            return;
        }

        // Only None can become Rotate, so a thing that was taken up isn't turned as well. Smaller
        // movements still count as holding still.
        if (_gesture == Gesture.None && Vector2.Distance(finger.Pos, finger.StartPos) >= UXConfig.GetPixelDragThreshold())
        {
            _gesture = Gesture.Rotate;
            finger.StartPos = finger.Pos;
        }

        if (_gesture == Gesture.HoldDrag)
        {
            finger.StartPos = finger.Pos;
            HandleHoldDrag(finger);
        }
        else if (_gesture == Gesture.Rotate)
        {
            HandleRotate(finger);
        }
    }

    /// <summary>
    /// The target is fixed when the finger comes down. Click, take-up and release all refer to it,
    /// even if the finger has since left it; it is null where the ray hits nothing.
    /// </summary>
    private void PointerDown(PointerData finger) => (_hold, _clickTarget, _holdDragTimer) = (true, ResolveClickTarget(finger), 0);

    private void PointerUp()
    {
        _hold = false;
        // A press that became neither a turn nor a drag is a click. After Rotate the controller is
        // told nothing.
        if (_gesture == Gesture.None)
            _controller!.HandleClick(_clickTarget);
        else if (_gesture == Gesture.HoldDrag)
            _controller!.EndDrag(_clickTarget);
        (_clickTarget, _gesture) = (null, Gesture.None);
    }

    /// <summary>The feet follow the finger, wherever it holds the thing: the floor behind a head is far away.</summary>
    private void TakeUp(List<PointerData> points)
    {
        // With the finger at (300, 500) and the feet seen at (280, 620), the grip is (20, -120).
        // HandleHoldDrag subtracts it and so tests the floor at (280, 620), under the feet.
        _grip = Vector2.Zero;
        if (_clickTarget != null && points is [var finger])
        {
            var feet = _controller!.CombatCamera.WorldToScreen(_clickTarget.Transform.Position);
            _grip = finger.Pos - new Vector2(feet.X, feet.Y);
        }

        _controller!.StartDrag(_clickTarget);
    }

    private SceneObject? ResolveClickTarget(PointerData finger) =>
        World.Use<PhysicsService>().RayCast(_controller!.CombatCamera.RayThrough(finger.Pos), Reach, out var hit, _hitMask) ? hit.Object : null;

    private void HandleRotate(PointerData finger)
    {
        _hold = false;
        // At a quarter of a degree per pixel, 40 pixels to the right give 10 degrees.
        if (finger.CurrentPhase == PointerData.Phase.Moving)
            _controller!.ManipulateZoomRotation(0, (finger.Pos.X - finger.LastPos.X) * DegreesPerPixel);
    }

    private void HandleHoldDrag(PointerData finger)
    {
        _hold = false;
        // Both the present and the last position must hit the floor, for the thing moves by their
        // difference; otherwise this step is left out.
        if (finger.CurrentPhase == PointerData.Phase.Moving && _controller!.ARController is { } floor
            && floor.HitTest(finger.Pos - _grip, out var now) && floor.HitTest(finger.LastPos - _grip, out var last))
            _controller.ManipulatePosition(now - last);
    }

    private void HandleZoom(List<PointerData> points)
    {
        if (points is not [var one, var other])
        {
            // Zero means that no pinch is under way, so the next one isn't compared with the
            // distance of an earlier one.
            _prevDistance = 0;
            return;
        }

        _hold = false;
        var distance = Vector2.Distance(one.Pos, other.Pos);
        // The first update of a pinch only records the distance. Later, going from 300 to 408
        // pixels on a screen 1080 wide gives 0.1, as much as one step of the wheel.
        if (_prevDistance > 0)
            _controller!.ManipulateZoomRotation((distance - _prevDistance) / World.Use<Screen>().Size.X, 0);
        _prevDistance = distance;
    }
}
