namespace Ashmere.UX;

/// <summary>Scales what stands inside it so that all of it can be seen, or itself to its parent.</summary>
public sealed class ScaleToFit : UiComponent
{
    private UiRect? _scaleTarget;

    /// <summary>On: the object itself is scaled to its parent, and there is no other target.</summary>
    public bool UseParent { get; set; }

    public UiRect? ScaleTarget { get => _scaleTarget; set => SetTarget(value, updateScale: value != _scaleTarget); }

    public void SetTarget(UiRect? target, bool updateScale)
    {
        _scaleTarget = target;
        if (updateScale)
            UpdateScale();
    }

    public void UpdateScale()
    {
        if (Owner?.Transform is not UiRect own)
            return;
        (var container, var target) = UseParent ? (own.Parent as UiRect, own) : (own, _scaleTarget);
        if (container != null && target != null)
            AdjustScaleToFit(container, target);
    }

    public static void AdjustScaleToFit(UiRect containingRect, UiRect scaleTarget)
    {
        const float nothing = 1e-5f;
        var size = scaleTarget.Size;
        if (size.X < nothing || size.Y < nothing)
            return;
        var ratio = containingRect.Size / size;
        scaleTarget.LocalScale = new Vector3(MathF.Min(ratio.X, ratio.Y));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        UpdateScale();
    }

    protected override void OnRectResized() => UpdateScale();
}
