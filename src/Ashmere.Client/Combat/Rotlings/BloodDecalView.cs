namespace Ashmere.Combat;

using ObjectPool;

/// <summary>A stain on a body or on the ground. It dries, and then tells its owner to take it away.</summary>
public sealed class BloodDecalView : PoolableBehaviour
{
    private Vector3 _originalScale;
    private Material? _material;
    private float _currentFadeTime;

    public float FadeTime { get; set; } = 0.2f;

    /// <summary>How much of it shows, by the share of its time that has passed.</summary>
    public Func<float, float> BlendingCurve { get; set; } = passed => 1 - passed;

    public required SceneObject BloodNode { get; set; }

    public bool Release { get; private set; }

    public void SetSize(float size) => BloodNode.Transform.LocalScale = _originalScale * size;

    public override void Resurrect(bool newInstance)
    {
        if (newInstance)
        {
            _originalScale = BloodNode.Transform.LocalScale;
            _material = BloodNode.Get<Drawable>()?.OwnMaterial();
        }

        _currentFadeTime = FadeTime;
        SetSize(1);
        Blend(0);
        Release = false;
    }

    protected override void OnFrame()
    {
        if (_currentFadeTime <= 0)
            return;
        _currentFadeTime -= World.Clock.Delta;
        Blend(BlendingCurve(1 - MathF.Max(_currentFadeTime, 0) / FadeTime));
        Release = _currentFadeTime <= 0;
    }

    private void Blend(float value) => _material?.Color = _material.Color.WithAlpha(value);
}
