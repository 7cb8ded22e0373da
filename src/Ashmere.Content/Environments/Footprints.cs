namespace Ashmere.Content.Environments;

/// <summary>Left and right in turns, wherever its object goes while the effect plays.</summary>
public sealed class Footprints : SceneComponent
{
    private const float Step = 3.1f, Aside = 0.8f, Size = 1.5f, Seconds = 9;

    private Vector3 _last;
    private int _side = 1;

    public required ParticleEffect Prints { get; set; }

    protected override void OnLateFrame()
    {
        var here = Transform.Position;
        var way = here - _last;
        if (way.LengthSquared() < Step * Step)
            return;
        // Whoever was carried far away has left none on the way.
        var walked = Prints.Playing && way.Length() < 3 * Step;
        _last = here;
        if (!walked)
            return;
        _side = -_side;
        var aside = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitY)) * (Aside * _side);
        // High enough to lie on the ground whole.
        Prints.Emit(new Particle { Position = here + aside with { Y = Size / 2 }, Color = Prints.StartColor.WithAlpha(1), Size = Size, Lifetime = Seconds, Remaining = Seconds });
    }
}
