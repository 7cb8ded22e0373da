using ObjectPool;

namespace Ashmere.Client.Services;

/// <summary>Goes back to the pool by itself when its last particle is gone.</summary>
public sealed class PassingEffect : PoolableBehaviour
{
    public override void Restart() => PoolManager.RecycleInstance(Owner, ParticleSystemInstantiator.GetLifetime(Owner));
}
