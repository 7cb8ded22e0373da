using ObjectPool;

namespace Ashmere.Combat;

/// <summary>Stands beside the animator and passes on what its clips tell.</summary>
public sealed class AttackAnimationListener : PoolableBehaviour
{
    /// <summary>The moment in which a blow lands.</summary>
    public event Action? AttackConnected;

    /// <summary>Whether somebody waits for a blow to land.</summary>
    public bool IsAwaited => AttackConnected != null;

    /// <summary>Called by clips.</summary>
    public void AttackConnect() => AttackConnected?.Invoke();
}
