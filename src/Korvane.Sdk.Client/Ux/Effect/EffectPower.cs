/*
 * Turns one strength into settings of a particle effect, by a list of rules that each drive one
 * setting between two bounds. EffectController collects these components below its object when it
 * is created and hands them its Power. SetPower then writes each rule's value and starts the
 * particles if they aren't playing.
 */
namespace Korvane.Sdk.UX.Effect;

using System.Numerics;
using Korvane.Engine;

/// <summary>Makes the particles beside it stronger or weaker.</summary>
public sealed class EffectPower : SceneComponent
{
    private ParticleEffect? _ps;
    /// <summary>
    /// Outside 0 to 1, so the first SetPower in that range isn't taken for a repeat.
    /// </summary>
    private float _power = -1;

    public PowerRule[] Rules { get; set; } = [];

    /// <summary>0 gives every rule its least, 1 its most.</summary>
    public void SetPower(float pow)
    {
        if (pow == _power)
            return;
        _power = pow;
        _ps ??= Get<ParticleEffect>();
        if (_ps == null || Rules.Length == 0)
            return;
        foreach (var rule in Rules)
        {
            var value = SolveValue(rule, pow);
            switch (rule.Particle)
            {
                case ParticleType.StartSize: _ps.StartSize = new Vector2(value); break;
                case ParticleType.StartSpeed: _ps.StartSpeed = new Vector2(value); break;
                case ParticleType.StartLifeTime: _ps.Lifetime = new Vector2(value); break;
                case ParticleType.EmissionRate: _ps.Rate = value; break;
            }
        }

        if (!_ps.Playing)
            _ps.Play();
    }

    /// <summary>
    /// Min 2 and Max 6 give 3 at 0.25. Nothing is clamped, so 1.5 gives 8; a Min above Max makes
    /// the value fall as the power grows.
    /// </summary>
    public static float SolveValue(PowerRule pr, float p) => pr.Min + (pr.Max - pr.Min) * p;

    public enum ParticleType
    {
        StartSize = 0,
        StartSpeed = 1,
        StartLifeTime = 2,
        EmissionRate = 3,
    }

    [Copied]
    public sealed class PowerRule
    {
        public ParticleType Particle { get; set; }
        public float Min { get; set; }
        public float Max { get; set; }
    }
}
