namespace Ashmere.Client.Services;

using ObjectPool;

/// <summary>Switches an effect off when it is over.</summary>
public sealed class ParticleSystemDestroyer : PoolableBehaviour
{
    public override void Restart() => StartRoutine(SwitchOff());

    private IEnumerator SwitchOff()
    {
        yield return Wait.Seconds(ParticleSystemInstantiator.GetLifetime(Owner));
        Owner.Active = false;
    }
}
