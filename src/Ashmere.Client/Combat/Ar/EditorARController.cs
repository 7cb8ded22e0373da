/*
 * Plays the part of an AR session with an ordinary camera. Install registers the factory that adds
 * this component to the scene; its creation starts FindTheFloor, which waits until Init has given
 * it a camera. That routine then gathers the scene under a hidden root, shows it after a second
 * and reports it through InitialisedHandler. From Init on, OnFrame moves the camera, while HitTest
 * and Reposition serve the placing of the floor. Terminate puts the gathered objects back and
 * destroys the component's own object.
 */
namespace Ashmere.Combat;

using Ashmere.UX.UserInput;
using Korvane.Sdk.Logging;

/// <summary>
/// A simulated floor for a desk: everything in the scene gathers under one root, the keys A, D, W and S walk the player about,
/// and the mouse turns his head while its right button is held.
/// </summary>
public sealed class EditorARController : SceneComponent, IARController
{
    private const float WalkingSpeed = 1.8f, DegreesPerPixel = 0.13f, SecondsToFind = 1, Reach = 300;

    private static readonly ILog s_log = LogManager.GetLogger<EditorARController>();

    private Camera? _arCamera;
    /// <summary>
    /// The eye's height in OnFrame is the sum of these two: the camera's Y at the time of Init, and
    /// the root's Y, which stays 0 until FindTheFloor has read it.
    /// </summary>
    private float _cameraHeight, _groundPositionY;
    private SceneObject? _extraRoot;
    /// <summary>
    /// The root's pose before anything hangs on it. Terminate returns the root to it, which undoes
    /// every later move and turn of the parts.
    /// </summary>
    private Vector3 _initialRootPosition;
    private Quaternion _initialRootRotation;
    private ARMovementBounds? _bounds;
    private Vector2 _pointer;

    /// <summary>Everything, until the floor has told its layer.</summary>
    private int _collisionLayer = Layers.Everything;

    public ARInitialisedEventHandler? InitialisedHandler { get; set; }
    public ARFailedEventHandler? FailedHandler { get; set; }
    public ARLostEventHandler? LostHandler { get; set; }
    public OutsideARBoundsChangedEventHandler? OutsideBoundsHandler { get; set; }
    public PointCloudUpdated? PointCloudUpdatedHandler { get; set; }

    /// <summary>From now on this desk has a floor to play on, and what films it, if anything can.</summary>
    public static void Install(World world)
    {
        var reality = world.Use<AugmentedReality>();
        reality.FloorFinder = () => world.ActiveScene.Add("ARController").Add<EditorARController>();
        // Whether Ffmpeg is there is asked once, when Install runs; the recorder's instance is
        // fetched only when the factory is called.
        reality.Recorder = Ffmpeg.Installed ? () => DesktopScreenRecordController.Instance : () => EditorFakeScreenRecordController.Instance;
    }

    /// <summary>
    /// Setting the camera releases FindTheFloor. The height has to be read here, before OnFrame
    /// begins to overwrite the camera's Y.
    /// </summary>
    public void Init(Camera combatCamera) => (_arCamera, _cameraHeight) = (combatCamera, combatCamera.Transform.Position.Y);

    public bool HitTest(Vector2 screenPosition, out Vector3 position)
    {
        position = default;
        if (_arCamera == null)
            return false;
        // Everything means that the layer is not known yet. The first floor found replaces it with
        // a mask of one bit, so layer 8 gives 256, and later calls skip the search. Without a
        // floor the test misses, and the next call searches again.
        if (_collisionLayer == Layers.Everything)
        {
            if (FindFloor() is not { } floor)
                return false;
            _collisionLayer = 1 << floor.Layer;
        }

        if (!World.Use<PhysicsService>().RayCast(_arCamera.RayThrough(screenPosition), Reach, out var hit, _collisionLayer))
            return false;
        position = hit.Point;
        return true;
    }

    public void Reposition()
    {
        if (_arCamera == null || _extraRoot == null)
            return;
        var root = _extraRoot.Transform;
        // The root goes under the camera but keeps to the ground's height. Below, only its yaw
        // follows the camera; its own pitch and roll stay.
        root.Position = _arCamera.Transform.Position with { Y = _groundPositionY };
        root.Rotation = Angles.ToRotation(Angles.FromRotation(root.Rotation) with { Y = CameraYaw() });
    }

    public void Terminate()
    {
        _arCamera?.Fog = true;
        if (_extraRoot is { } root)
        {
            // Terminate may come during the wait in FindTheFloor, when the root is still hidden.
            root.Active = true;
            // The root gets its first pose back while the children still hang on it, so they move
            // with it. Released earlier, they would stay where Reposition had put them.
            root.Transform.SetParent(null, keepWorld: true);
            (root.Transform.Position, root.Transform.Rotation) = (_initialRootPosition, _initialRootRotation);
            // Copied, because releasing a child changes the collection that is walked.
            foreach (var child in root.Transform.Children.ToArray())
                child.SetParent(null, keepWorld: true);
            root.Destroy();
            _extraRoot = null;
        }

        _bounds.Alive()?.Owner.Destroy();
        Owner.Destroy();
    }

    protected override void OnCreate() => StartRoutine(FindTheFloor());

    protected override void OnFrame()
    {
        if (_arCamera == null)
            return;
        var input = World.Use<InputService>();
        var eye = _arCamera.Transform;
        var step = World.Clock.UnscaledDelta * WalkingSpeed;
        var way = Vector3.Zero;
        if (input.IsDown(Key.A))
            way -= eye.Right;
        if (input.IsDown(Key.D))
            way += eye.Right;
        if (input.IsDown(Key.W))
            way += eye.Forward;
        if (input.IsDown(Key.S))
            way -= eye.Forward;
        // The height is set anew in each frame, so walking while looking up or down neither lifts
        // nor sinks the eye.
        eye.Position = (eye.Position + way * step) with { Y = _groundPositionY + _cameraHeight };

        // Without a pointer the last position stands in, which makes the turn below nil.
        var pointer = input.Pointers.Count > 0 ? input.Pointers[0].Position : _pointer;
        if (input.IsDown(Key.RightButton) && pointer != _pointer)
        {
            var turn = (pointer - _pointer) * DegreesPerPixel;
            // Ten pixels to the right turn the head by 1.3 degrees. Z is set to 0 because pitch
            // and yaw put together over many frames would otherwise tilt the horizon.
            eye.Rotation = Angles.ToRotation(Angles.FromRotation(eye.Rotation * Angles.ToRotation(-turn.Y, turn.X)) with { Z = 0 });
        }

        // Kept up to date with the button released too, or the view would jump at the next press
        // by all that the mouse had moved since.
        _pointer = pointer;
    }

    private IEnumerator FindTheFloor()
    {
        while (_arCamera == null)
            yield return null;
        _arCamera.Fog = false;
        var root = GatherScene(_arCamera.Transform.Position with { Y = 0 });
        yield return Wait.Seconds(SecondsToFind);
        root.Active = true;
        // Turns the root by the difference in yaw only: with the root at 0 and the camera at 30 it
        // turns by 30. The yaw is read after the wait, as the player may have looked round
        // meanwhile.
        root.Transform.Rotation = Angles.ToRotation(0, CameraYaw() - Angles.FromRotation(root.Transform.Rotation).Y) * root.Transform.Rotation;
        _groundPositionY = root.Transform.Position.Y;
        InitialisedHandler?.Invoke(root.Transform);
    }

    /// <summary>Nothing of it is seen until the floor is found.</summary>
    private SceneObject GatherScene(Vector3 place)
    {
        var root = _extraRoot = World.ActiveScene.Add("Extra root");
        root.Transform.Position = place;
        (_initialRootPosition, _initialRootRotation) = (root.Transform.Position, root.Transform.Rotation);
        // Copied, because attaching a part takes it from the scene's roots.
        foreach (var part in World.ActiveScene.Roots.ToArray())
        {
            // Looked for before the skip below, so bounds on a root that stays outside are found
            // as well. The last one found wins, and a root without any leaves the earlier find
            // alone.
            _bounds = part.Get<ARMovementBounds>() ?? _bounds;
            if (part == root || StaysOutside(part))
                continue;
            s_log.Debug(() => $"Attaching to extra root: {part.Name}");
            part.Transform.SetParent(root.Transform, keepWorld: true);
        }

        root.Active = false;
        return root;
    }

    /// <summary>
    /// The components are looked for on the root object itself, except the photobooth controls,
    /// which may sit deeper and be inactive. This controller stays outside too, since it works on
    /// while the extra root is hidden.
    /// </summary>
    private static bool StaysOutside(SceneObject part) =>
        part.Get<CombatCamera>() != null || part.Get<EditorARController>() != null || part.Get<CombatController>() != null || part.Get<Canvas>() != null
        || part.Get<PhotoboothController>() != null || part.GetBelow<PhotoboothControls>(includeInactive: true) != null || part.Get<ARIntroParticles>() != null
        || part.Get<CombatEnvironmentLoader>() != null;

    private SceneObject? FindFloor() => World.ActiveScene.Roots.Select(root => root.Find("Plane")).FirstOrDefault(floor => floor != null);

    /// <summary>
    /// Needs the camera to be set; both callers have made sure of that before they ask.
    /// </summary>
    private float CameraYaw() => Angles.FromRotation(_arCamera!.Transform.Rotation).Y;
}
