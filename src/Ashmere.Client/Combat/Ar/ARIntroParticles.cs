/*
 * Draws the points that the AR controller reports as particles of one shared colour. Follow copies
 * the template, subscribes to the controller and starts the first fade. Each report replaces the
 * dots through Show, while OnFrame moves _color towards its target and repaints the living dots,
 * so old and new ones match.
 */
namespace Ashmere.Combat;

/// <summary>Dots where the device has recognised something, so that the player sees that it searches.</summary>
public sealed class ARIntroParticles : SceneComponent
{
    private const int MostPoints = 1000;

    /// <summary>Until the next points come.</summary>
    private const float Lifetime = 3600;

    private Color _color, _fadeStart, _fadeTarget;
    /// <summary>
    /// Below 0 while no fade runs.
    /// </summary>
    private double _fadeStartTime = -1;
    private float _fadeLength;

    public required ParticleEffect Particles { get; set; }

    /// <summary>Shows what the device recognises while it looks for the floor.</summary>
    public static ARIntroParticles? Follow(IARController controller, Color color, float size)
    {
        if (CombatAssetHolder.Instance.ARPointCloudParticles is not { } template)
            return null;
        var particles = World.Current.Copy(template).Get<ARIntroParticles>()!;
        // The handler stays subscribed, so it checks that the particles still exist each time
        // points arrive.
        controller.PointCloudUpdatedHandler += points => particles.Alive()?.Show(points, size);
        particles.FadeParticleColorTo(color, 1);
        return particles;
    }

    /// <summary>In real time.</summary>
    public void FadeParticleColorTo(Color target, float time) =>
        (_fadeStart, _fadeTarget, _fadeLength, _fadeStartTime) = (_color, target, time, World.Clock.RealTime);

    /// <summary>In place of those before.</summary>
    public void Show(ReadOnlySpan<Vector4> points, float size)
    {
        Particles.Stop(clear: true);
        Particles.MostParticles = MostPoints;
        // The smaller number keeps the slice within range: of 1500 points the first 1000 are
        // shown, of 20 all.
        foreach (var point in points[..Math.Min(points.Length, MostPoints)])
            Particles.Emit(new Particle { Position = new Vector3(point.X, point.Y, point.Z), Color = _color, Size = size, Lifetime = Lifetime, Remaining = Lifetime });
    }

    protected override void OnFrame()
    {
        if (_fadeStartTime < 0)
            return;
        // A new fade begins at the present colour, so one may interrupt another without a jump.
        var share = (float)(World.Clock.RealTime - _fadeStartTime) / _fadeLength;
        _color = share < 1 ? Color.Lerp(_fadeStart, _fadeTarget, share) : _fadeTarget;
        if (share >= 1)
            _fadeStartTime = -1;
        // Goes by reference, since a plain loop variable would be a copy and leave the particles
        // unpainted. It still runs in the frame that ends the fade, so they get the exact target.
        foreach (ref var particle in Particles.Live)
            particle.Color = _color;
    }
}
