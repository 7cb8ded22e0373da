namespace Ashmere.Combat;

/// <summary>The worse off a survivor is, the lower it bends.</summary>
public sealed class CombatRescueeAnimationController : CombatAnimationController
{
    public const float CriticalStruggleThreshold = 0.25f;

    private const float HealthFollow = 0.1f;

    private float _health;

    public override void Resurrect(bool newInstance)
    {
        base.Resurrect(newInstance);
        _health = 0;
    }

    /// <param name="share">What is left, from 0 to 1.</param>
    public void UpdateHealth(float share)
    {
        _health = Smooth.Approach(_health, share - CriticalStruggleThreshold, HealthFollow, World.Clock.Delta);
        Animation?.SetFloat("health", _health);
    }

    public void Struggle(bool struggle) => Animation?.SetBool("struggle", struggle);

    public void SetTurning(Quaternion facing)
    {
        var degrees = Angles.Difference(Angles.FromRotation(Transform.Rotation).Y, Angles.FromRotation(facing).Y);
        Animation?.SetFloat("turning", Math.Clamp(degrees / 10, -1, 1), 0.1f, World.Clock.Delta);
    }
}
