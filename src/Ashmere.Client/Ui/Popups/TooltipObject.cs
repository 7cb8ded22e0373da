namespace Ashmere.UX.Popup;

/// <summary>A tooltip that belongs to a screen. It is placed once, above its target, and goes with the next tap.</summary>
public class TooltipObject : SceneComponent
{
    private Action? _onClose;

    public SceneObject? Arrow { get; set; }

    /// <summary>How much higher it stands, in the world's units.</summary>
    public float YOffset { get; set; }

    [NotCopied]
    public SceneObject? CurrentTarget { get; private set; }

    public void Init(SceneObject target, Action? onClose)
    {
        (CurrentTarget, _onClose) = (target, onClose);
        Owner.Active = true;
        // It has no size before.
        Owner.Rect().RebuildLayout();
        var at = target.Transform.Position;
        var height = target.Rect().Height * target.Transform.WorldScale.Y;
        Transform.Position = Transform.Position with { Y = at.Y + height / 2 + YOffset };
        if (Arrow != null)
            Arrow.Transform.Position = Arrow.Transform.Position with { X = at.X };
    }

    public void Close()
    {
        if (!Owner.Active)
            return;
        Owner.Active = false;
        _onClose?.Invoke();
    }

    protected override void OnEnable() => World.Use<InputService>().Touched += OnTouched;

    protected override void OnDisable() => World.Use<InputService>().Touched -= OnTouched;

    private void OnTouched(Pointer pointer)
    {
        Tooltip.EndTap(pointer, CurrentTarget);
        Close();
    }
}
