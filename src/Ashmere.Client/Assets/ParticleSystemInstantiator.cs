using System.Collections;
using Korvane.Engine;
using ObjectPool;

namespace Ashmere.UX;

/// <summary>Takes an effect back to the pool when its last particle is gone, or tells whoever wants to do that.</summary>
public sealed class ParticleSystemInstantiator : PoolableBehaviour
{
    /// <summary>For effects that consist of more than particles.</summary>
    public float LeastSeconds { get; set; }

    /// <summary>In place of the pool.</summary>
    [NotCopied]
    public Action<ParticleSystemInstantiator>? ReleaseCallback { get; set; }

    public override void Restart()
    {
        float seconds = LeastSeconds;
        foreach (ParticleEffect effect in Owner.GetAllBelow<ParticleEffect>())
            seconds = MathF.Max(seconds, effect.Duration + effect.Lifetime.Y);
        StartRoutine(ReleaseAfter(seconds));
    }

    public override void Recycle() => ReleaseCallback = null;

    private IEnumerator ReleaseAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        if (ReleaseCallback != null)
            ReleaseCallback(this);
        else
            PoolManager.RecycleInstance(Owner);
    }
}
