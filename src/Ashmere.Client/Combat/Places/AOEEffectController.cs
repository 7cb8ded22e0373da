/*
 * Widens and fades a pooled ring each frame until _scroll reaches 1, then returns it to the pool.
 * Recycle resets both values and shows them, so the next use starts opaque and at its first size.
 */
namespace Ashmere.Combat;

using ObjectPool;

/// <summary>The ring that runs outwards from a blow which hits everybody around.</summary>
public sealed class AOEEffectController : PoolableBehaviour
{
    /// <summary>
    /// _scroll reaches 1 after about 0.57 seconds, when the ring is some 2.14 times as wide.
    /// </summary>
    private const float ScrollSpeed = 1.75f, ScaleSpeed = 2;

    private Material? _material;
    private float _scroll, _scale = 1;

    public override void Resurrect(bool newInstance)
    {
        // The material is fetched once for each instance and kept through later uses.
        if (newInstance)
            _material = Owner.GetBelow<Drawable>(includeInactive: true)?.OwnMaterial();
    }

    public override void Recycle()
    {
        (_scroll, _scale) = (0, 1);
        Show();
    }

    protected override void OnFrame()
    {
        _scroll += ScrollSpeed * World.Clock.Delta;
        _scale += ScaleSpeed * World.Clock.Delta;
        Show();
        if (_scroll >= 1)
            PoolManager.RecycleInstance(Owner);
    }

    private void Show()
    {
        _material?.Color = _material.Color.WithAlpha(1 - MathF.Min(_scroll, 1));
        Transform.LocalScale = new Vector3(_scale, 1, _scale);
    }
}
