namespace Ashmere.Combat;

// Death: the body gives way where it was hit.
public abstract partial class CombatActorView
{
    private const float MinRagdollVelocity = 0.25f, MovementSpeedToRagdollForce = 150, SettleSeconds = 3, SpinPerBlow = 0.08f;

    private LooseParts _ragdoll = null!;
    private Body? _hips, _chest;

    /// <param name="damageDirection">Zero for a body that just sinks.</param>
    /// <param name="damageObject">The part that was hit.</param>
    /// <param name="useEffectDelay">The caller runs the returned action when the blow lands; the actor counts as dead at once.</param>
    public void Kill(
        Vector3 damageDirection, SceneObject? damageObject, float pushForce, float damage, float maxHealth, bool useEffectDelay, out Action? effectDelayAction)
    {
        IsDead = true;
        effectDelayAction = null;
        if (useEffectDelay)
            effectDelayAction = () => Fall(damageDirection, damageObject, pushForce, damage, maxHealth);
        else
            Fall(damageDirection, damageObject, pushForce, damage, maxHealth);
    }

    private void PrepareRagdoll(bool newInstance)
    {
        if (!newInstance)
        {
            _ragdoll.Restore();
            return;
        }

        _ragdoll = new LooseParts(Owner);
        (_hips, _chest) = (_ragdoll.Find("Bind_Hips"), _ragdoll.Find("Chest"));
    }

    private void Fall(Vector3 damageDirection, SceneObject? damageObject, float pushForce, float damage, float maxHealth)
    {
        Owner.GetBelow<Animator>(includeInactive: true)?.Enabled = false;
        _ragdoll.Release();
        if (damageDirection != Vector3.Zero)
        {
            if (damage > maxHealth)
                Throw(damageDirection, damageObject, Math.Clamp(damage / maxHealth * pushForce, 100, 250));
            else
                damageObject?.GetAbove<Body>()?.AddImpulse(damageDirection * Math.Clamp(pushForce, 10, 250));
            // Whoever walked falls on.
            _hips.Alive()?.AddImpulse(MovementVector * MovementSpeedToRagdollForce);
            _chest.Alive()?.AddImpulse(MovementVector * MovementSpeedToRagdollForce);
        }

        StartRoutine(_ragdoll.Settle(SettleSeconds, MinRagdollVelocity));
    }

    /// <summary>A blow that would have done for two sends the body up and round.</summary>
    private void Throw(Vector3 direction, SceneObject? damageObject, float force)
    {
        var struck = damageObject?.GetAbove<Body>() ?? _hips;
        if (struck != _chest)
            force /= 2;
        struck.Alive()?.AddImpulse(Vector3.UnitY * Chance.Range(75f, 100f) + direction * force);
        _chest.Alive()?.AngularVelocity += new Vector3(Chance.Range(-25f, 25f), Chance.Range(-100f, 100f), Chance.Range(-50f, 50f)) * SpinPerBlow;
    }
}
