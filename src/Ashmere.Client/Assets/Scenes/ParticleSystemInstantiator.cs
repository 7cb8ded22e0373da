namespace Ashmere.Client.Services;

using ObjectPool;

/// <summary>
/// An effect put together from others. It takes them from the pool, gives each back when that one is over, and tells when
/// all are.
/// </summary>
public sealed class ParticleSystemInstantiator : PoolableBehaviour
{
    private readonly HashSet<SceneObject> _instances = [];

    public List<InstantiationParams> ParticleSystems { get; set; } = [];

    /// <summary>Begin anew each time the effect is used.</summary>
    public List<Animator> NotifiedAnimators { get; set; } = [];

    /// <summary>Whether the effect ends by itself. Then <see cref="ReleaseCallback"/> gives it back to the pool.</summary>
    public bool Release { get; set; }

    /// <summary>For one use: set it before the effect comes on.</summary>
    [NotCopied]
    public ReleaseEventHandler? ReleaseCallback { get; set; }

    /// <summary>The seconds from the first particle of an effect to the end of its last.</summary>
    public static float GetLifetime(SceneObject effect) =>
        effect.GetAllBelow<ParticleEffect>(includeInactive: true).Select(particles => particles.Duration + particles.Lifetime.Y).DefaultIfEmpty().Max();

    public override void Resurrect(bool newInstance)
    {
        foreach (var part in ParticleSystems)
        {
            var instance = PoolManager.PooledInstantiate(part.ParticleSystemTemplate, Transform, Activation.TemplateState);
            if (part.NameOverride.Length > 0)
                instance.Name = part.NameOverride;

            _instances.Add(instance);
        }

        foreach (var animator in NotifiedAnimators)
            animator.Restart();
    }

    public override void Restart()
    {
        foreach (var instance in _instances)
            StartRoutine(GiveBack(instance));

        if (Release && ReleaseCallback != null)
            StartRoutine(TellEnd());
    }

    public override void Recycle()
    {
        ReleaseCallback = null;
        // The pool may have taken them back already, together with the effect.
        foreach (var instance in _instances.Where(instance => instance.Parent == Owner))
            PoolManager.RecycleInstance(instance);

        _instances.Clear();
    }

    private IEnumerator GiveBack(SceneObject instance)
    {
        while (!instance.ActiveInHierarchy)
            yield return null;

        yield return Wait.Seconds(GetLifetime(instance));
        _instances.Remove(instance);
        PoolManager.RecycleInstance(instance);
    }

    private IEnumerator TellEnd()
    {
        yield return Wait.Seconds(GetLifetime(Owner));
        while (_instances.Count > 0)
            yield return null;

        ReleaseCallback?.Invoke(this);
    }
}
