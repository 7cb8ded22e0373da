namespace Ashmere.Combat;

/// <summary>The scope of a rifle: a lens above the pointer that shows what a second, narrower eye sees there.</summary>
public sealed class ScopeController : SceneComponent
{
    private const float GrowSeconds = 0.14f, SmallAtFirst = 0.2f;

    private Camera _combatCamera = null!;
    private FrameRoutine? _hideRoutine;
    private float _shownFor;

    public required Camera ScopeCamera { get; set; }

    public required Canvas Canvas { get; set; }

    /// <summary>Stands where the pointer is, and holds the lens.</summary>
    public required SceneObject ScopeRenderer { get; set; }

    public required SceneObject Lens { get; set; }

    /// <summary>Turns round the middle of the lens, its lower end towards the pointer.</summary>
    public required SceneObject Foot { get; set; }

    /// <summary>From the pointer to the middle of the lens, in canvas units.</summary>
    public Vector2 OffsetTouch { get; set; }

    /// <summary>The part of the screen's height that fits into the lens.</summary>
    public float ShareOfHeight { get; set; } = 1;

    /// <summary>Seconds.</summary>
    public float HideDelay { get; set; } = 0.1f;

    public void Init(float zoomLevel, Camera combatCamera)
    {
        _combatCamera = combatCamera;
        // Weapons without a scope have no zoom.
        var half = combatCamera.FieldOfView / MathF.Max(zoomLevel, 1) * MathF.PI / 360;
        ScopeCamera.FieldOfView = MathF.Atan(MathF.Tan(half) * ShareOfHeight) * 360 / MathF.PI;
        Show(false);
    }

    public void SetActive(bool active)
    {
        _hideRoutine?.Stop();
        _hideRoutine = null;
        if (active && !ScopeRenderer.Active)
            Show(true);
        else if (!active && ScopeRenderer.Active)
            _hideRoutine = StartRoutine(HideRoutine());
    }

    public void Aim(Vector2 pointer)
    {
        ScopeCamera.Transform.Rotation = Angles.Look(_combatCamera.RayThrough(pointer).Direction);
        var lens = Lens.Rect();
        Vector2 window = Canvas.WindowSize, at = (pointer / _combatCamera.PixelSize - new Vector2(0.5f)) * window;
        ScopeRenderer.Rect().AnchoredPosition = at;
        // Near an edge the lens stays where all of it is seen.
        var room = Vector2.Max((window - lens.Size) / 2, Vector2.Zero);
        lens.AnchoredPosition = Vector2.Clamp(at + OffsetTouch, -room, room) - at;
        Foot.Rect().Height = 2 * MathF.Min(lens.AnchoredPosition.Length(), OffsetTouch.Length());
        Foot.Transform.LocalAngles = new Vector3(0, 0, MathF.Atan2(-lens.AnchoredPosition.X, lens.AnchoredPosition.Y) * 180 / MathF.PI);
    }

    protected override void OnFrame()
    {
        if (!ScopeRenderer.Active)
            return;
        _shownFor += World.Clock.UnscaledDelta;
        var share = MathF.Min(_shownFor / GrowSeconds, 1);
        ScopeRenderer.Transform.LocalScale = new Vector3(float.Lerp(SmallAtFirst, 1, 1 - (1 - share) * (1 - share)));
    }

    private IEnumerator HideRoutine()
    {
        yield return Wait.RealSeconds(HideDelay);
        Show(false);
    }

    private void Show(bool active)
    {
        ScopeRenderer.Active = active;
        ScopeCamera.Enabled = active;
        _shownFor = 0;
        ScopeRenderer.Transform.LocalScale = new Vector3(SmallAtFirst);
    }
}
