namespace Ashmere.Content.Environments;

using Ashmere.Map;
using Korvane.Sdk.Math;

/// <summary>Here and there somebody keeps a fire: smoke rises from houses far from the player, where it hides nothing.</summary>
public sealed class Chimneys : SceneComponent
{
    private const int Fires = 24, HousesForOne = 31, MostHouses = 2048;
    private const float Nearest = 110, Farthest = 330, Lean = 28, FarStep = 50;
    private const double SecondsBetweenLooks = 1;

    private static readonly int s_houses = Layers.Mask("MapFeatures");

    private readonly BoxCollider?[] _houses = new BoxCollider?[Fires];
    private readonly Collider[] _around = new Collider[MostHouses];
    private double _nextLook;
    private Vector3 _lookedFrom;

    public required Transform Center { get; set; }
    public required ParticleEffect[] Smoke { get; set; }

    public static SceneObject Create(Transform center)
    {
        var chimneys = new SceneObject("Chimneys");
        var smoke = new ParticleEffect[Fires];
        for (var i = 0; i < Fires; i++)
        {
            var fire = new SceneObject("Smoke") { Transform = { LocalRotation = Angles.ToRotation(0, 0, Lean) } };
            smoke[i] = chimneys.AddChild(fire).Add(new ParticleEffect
            {
                StartSize = new(2.4f, 3.4f), StartSpeed = new(1.7f, 2.2f), Lifetime = new(9, 11), Growth = 2.8f, Spread = 5, Rate = 0.7f, Duration = 1000, Loops = true,
                MostParticles = 12, PlaysOnEnable = false, Local = true,
            });
        }

        chimneys.Add(new Chimneys { Center = center, Smoke = smoke });
        return chimneys;
    }

    protected override void OnFrame()
    {
        // A far step is one of the world's origin, and the fires go along with it.
        if (World.Clock.Time < _nextLook && Vector3.Distance(Center.Position, _lookedFrom) < FarStep)
            return;
        (_nextLook, _lookedFrom) = (World.Clock.Time + SecondsBetweenLooks, Center.Position);
        var air = Color.Lerp(World.Use<WorldLight>().Palette.Fog, Color.White, 0.45f);
        for (var i = 0; i < Fires; i++)
        {
            (Smoke[i].StartColor, Smoke[i].EndColor) = (air.WithAlpha(0.75f), air.WithAlpha(0));
            if (_houses[i] is not { } house)
                continue;
            if (HasFire(house))
                Smoke[i].Transform.Position = TopOf(house);
            else
                PutOut(i);
        }

        var count = World.Use<PhysicsService>().SphereOverlap(Center.Position, Farthest, _around, s_houses);
        foreach (var collider in _around.AsSpan(0, count))
        {
            if (Array.IndexOf(_houses, null) is >= 0 and var free && collider is BoxCollider house && !_houses.Contains(house) && HasFire(house))
                Light(free, house);
        }
    }

    /// <summary>Whether there is one depends on the house alone, so whoever comes back finds it again.</summary>
    private bool HasFire(BoxCollider house) =>
        house.Owner is { Destroyed: false, ActiveInHierarchy: true }
        && Vector3.Distance(TopOf(house), Center.Position) is > Nearest and < Farthest
        && house.Owner.GetAbove<MapStructure>()?.Feature is { } feature
        && (uint)feature.Shape.PlaceId.GetFnv1aHashCode() % HousesForOne == 0;

    private static Vector3 TopOf(BoxCollider house) => house.Transform.ToWorld(house.Center + new Vector3(0, house.Size.Y / 2, 0));

    private void Light(int fire, BoxCollider house)
    {
        _houses[fire] = house;
        Smoke[fire].Transform.Position = TopOf(house);
        Smoke[fire].Play();
    }

    private void PutOut(int fire)
    {
        _houses[fire] = null;
        Smoke[fire].Stop(clear: true);
    }
}
