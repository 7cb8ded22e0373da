namespace Ashmere.UX.Popup;

/// <summary>Explains something on any screen. It points at its target, follows it, and keeps away from the screen's edges.</summary>
public sealed class Tooltip : PopupBase
{
    private const float UsualSeconds = 5;

    private Animator? _animator;
    private FrameRoutine? _hideRoutine;
    private SceneObject? _target;
    private Camera? _uiCamera;
    private Vector2 _relativePivot = At.Middle;

    /// <summary>The upper and the lower end of the whole bubble.</summary>
    public UiRect TopPosition { get; set; } = null!;

    public UiRect BottomPosition { get; set; } = null!;

    /// <summary>How far it keeps from the sides and from top and bottom.</summary>
    public Vector2 ExtraScreenGap { get; set; }

    /// <summary>Moves with the target. It hangs on the lower left corner of its parent.</summary>
    public UiRect ToolTipRoot { get; set; } = null!;

    public UiRect Arrow { get; set; } = null!;

    public UiText Label { get; set; } = null!;

    public UiRect MessageBubble { get; set; } = null!;

    /// <summary>The screen that it is about.</summary>
    public PopupBase? Screen => _target.Alive()?.GetAbove<PopupBase>();

    protected override bool ShieldsWhileMoving => false;

    /// <summary>Opens it over the screen that the target is on.</summary>
    public static void Explain(SceneObject target, string content, float seconds = UsualSeconds) => Explain(target, content, seconds, At.Middle);

    /// <summary>Says what a field lacks, and leaves free what stands in it. The player types on.</summary>
    public static void Explain(TextInput field, string content)
    {
        ExplainAbove(field.Owner, content);
        field.Focus();
    }

    /// <summary>Leaves the target free.</summary>
    public static void ExplainAbove(SceneObject target, string content, float seconds = UsualSeconds) => Explain(target, content, seconds, At.Top);

    /// <param name="uiCamera">The camera that shows the target.</param>
    /// <param name="parent">The target.</param>
    /// <param name="content">What it says.</param>
    /// <param name="hideInSeconds">0 to stay until it is closed or the target is gone.</param>
    public void Init(Camera uiCamera, SceneObject parent, string content, float hideInSeconds)
    {
        (_uiCamera, _target) = (uiCamera, parent);
        _animator?.SetTrigger("wakeUp");
        Label.Text = content;
        Follow();
        if (hideInSeconds <= 0)
            return;
        _hideRoutine?.Stop();
        _hideRoutine = StartRoutine(HideLater(hideInSeconds));
    }

    /// <param name="uiCamera">The camera that shows the target.</param>
    /// <param name="parent">The target.</param>
    /// <param name="content">What it says.</param>
    /// <param name="relativePivot">The point of the target to point at, from (0, 0) at its lower left. It holds from now on.</param>
    public void Init(Camera uiCamera, SceneObject parent, string content, Vector2 relativePivot)
    {
        _relativePivot = relativePivot;
        Init(uiCamera, parent, content, UsualSeconds);
    }

    public void Close()
    {
        _hideRoutine?.Stop();
        _hideRoutine = null;
        PopupManager.Instance.Close<Tooltip>();
        _target = null;
    }

    /// <summary>A later tap on what is explained closes that, and doesn't open it again. A double click means one tap.</summary>
    internal static void EndTap(Pointer pointer, SceneObject? target)
    {
        if (target != null && pointer.Pressed == target && !pointer.IsSecondClick)
            pointer.Clicks = false;
    }

    private static void Explain(SceneObject target, string content, float seconds, Vector2 place)
    {
        if (target.GetAbove<Canvas>()?.Camera is { } camera)
            PopupManager.Instance.Open<Tooltip>(PopupManager.OpenFlags.Additive, tooltip =>
            {
                tooltip._relativePivot = place;
                tooltip.Init(camera, target, content, seconds);
            });
    }

    protected override void OnCreate()
    {
        _animator = Owner.GetBelow<Animator>(includeInactive: true);
        base.OnCreate();
    }

    /// <summary>Whoever goes on has read it, and wants to see what it covers.</summary>
    protected override void OnEnable() => World.Use<InputService>().Touched += OnTouched;

    protected override void OnDisable() => World.Use<InputService>().Touched -= OnTouched;

    protected override void OnLateFrame()
    {
        if (State != PopupState.Open)
            return;
        if (_target.Alive() is not { ActiveInHierarchy: true })
            Close();
        else
            Follow();
    }

    private void OnTouched(Pointer pointer)
    {
        EndTap(pointer, _target);
        Close();
    }

    private IEnumerator HideLater(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Close();
    }

    private void Follow()
    {
        if (_uiCamera.Alive() is not { } camera || ToolTipRoot.Parent is not UiRect room)
            return;
        var pixel = camera.WorldToScreen(TargetPoint());
        if (room.FromScreen(new Vector2(pixel.X, pixel.Y)) is not { } seen)
            return;
        var point = seen - room.Corner;
        float half = MessageBubble.Width / 2, height = room.ToLocal(TopPosition.Position).Y - room.ToLocal(BottomPosition.Position).Y;
        var shift = new Vector2(
            Inside(point.X, ExtraScreenGap.X + half, room.Width - half - ExtraScreenGap.X),
            Inside(point.Y, ExtraScreenGap.Y, room.Height - height - ExtraScreenGap.Y));
        ToolTipRoot.AnchoredPosition = point + shift;
        Arrow.LocalPosition = Arrow.LocalPosition with { X = -shift.X };
    }

    /// <summary>How far a value has to move to lie between two others, in whole units.</summary>
    private static float Inside(float value, float least, float most) =>
        value < least ? MathF.Round(least - value) : value > most ? MathF.Round(most - value) : 0;

    private Vector3 TargetPoint()
    {
        if (_target!.Transform is not UiRect rect)
            return _target.Transform.Position;
        var local = rect.Corner + rect.Size * _relativePivot;
        return rect.ToWorld(new Vector3(local, 0));
    }
}
