namespace Ashmere.Content.Environments;

using Ashmere.Combat;
using Ashmere.Content.Effects;
using Ashmere.Content.Figures;
using Ashmere.Map;
using static Ashmere.Content.Screens.SceneDesign;

/// <summary>What goes along with the player on the map: survivors, signs around his feet, and the light of free roam.</summary>
public static class MapCompany
{
    private const int RingSteps = 60;
    private const float RingRadius = 5.4f, RingWidth = 1.3f;

    private static readonly Color s_lantern = Color.Hex("#FFC552"), s_shallows = Color.Hex("#7FD0C4");

    public static void AddTo(MapAssetHolder assets)
    {
        assets.RescueeTarget = new SceneObject("RescueeTarget");
        (assets.FreeRoamAvatarFXMovementColor, assets.FreeRoamAvatarFXGraceTimeColor) = (Color.Hex("#FFE08A"), Color.Hex("#B9F0E2"));
        (assets.FreeRoamAvatarProgressMovementColor, assets.FreeRoamAvatarProgressGraceTimeColor) = (s_lantern, s_shallows);
    }

    /// <summary>Round what the player chose. It grows from nothing to 3.5 times its size.</summary>
    public static SceneObject Selection(float height)
    {
        var ring = new Scenery("Selection");
        ring.AddRing(0, Color.White, 3, 0.32f, 24, gapEvery: 3);
        var visualization = Flat("Ring", MapAssets.Look.Mark, 61, ring.Ground(0));
        visualization.Transform.LocalPosition = new Vector3(0, height, 0);
        visualization.Active = false;
        return Node("Selection", new MapCursor { SelectionVisualization = visualization }, visualization);
    }

    public static SceneObject Rescuees()
    {
        var figures = new SceneObject("Figures");
        RescueeAsset[] rescuees = [.. "ABCDEFGH".Select((letter, i) => new RescueeAsset("Rescuee_" + letter, Follower("Rescuee_" + letter, i)))];
        return Node("Rescuees", new MapRescueeManager { Rescuees = rescuees, MapRescueeContainer = figures }, figures);
    }

    /// <summary>Points from the player's feet to a mission within reach.</summary>
    public static SceneObject RadarItem()
    {
        var arrow = new MeshBuilder { Grain = 0 }.Ground(Color.White, 0, new(-0.8f, -1), new(0, -0.4f), new(0.8f, -1), new(0, 1.7f));
        return Node("RadarItem", new RadarMarker { _RadarRadius = 8.4f }, Flat("Arrow", MapAssets.Look.Mark, 61, arrow));
    }

    /// <summary>Sparks when it begins, footprints that fade, and the time left as a ring round the feet.</summary>
    public static SceneObject FreeRoam(float height)
    {
        var start = Emitter.Combine("Start", new Emitter(s_lantern, s_lantern.WithAlpha(0))
        {
            Burst = 60, Size = 0.7f, Speed = 16, Life = 1.4f, Spread = 70, Gravity = 10, Growth = 0.3f
        });
        var steps = Emitter.Combine("Steps", new Emitter(s_lantern, s_lantern.WithAlpha(0)) { Loops = true });
        steps.Add(new Footprints { Prints = steps.GetBelow<ParticleEffect>()! });
        var grace = Emitter.Combine("GraceTime", new Emitter(s_shallows, s_shallows.WithAlpha(0)) { Burst = 50, Size = 0.8f, Speed = 9, Life = 1.8f, Spread = 120, Growth = 0.3f });
        SceneObject back = Flat("Whole", Light(), 60, Arc(RingSteps)), left = Flat("Left", Light(), 61, Arc(RingSteps));
        back.Get<MeshView>()!.Color = Color.Hex("#14211F").WithAlpha(0.45f);
        back.Active = left.Active = false;
        foreach (var effect in (ReadOnlySpan<SceneObject>)[start, steps, grace])
            effect.GetBelow<ParticleEffect>()!.PlaysOnEnable = false;
        var node = Node("FreeRoam", start, steps, grace, back, left);
        node.Transform.LocalPosition = new Vector3(0, height, 0);
        node.Add(new FreeRoamAvatarFXController
        {
            _startParticlesSystem = start.GetBelow<ParticleEffect>()!,
            _particlesSystem = steps.GetBelow<ParticleEffect>()!,
            _gracetimeParticles = grace.GetBelow<ParticleEffect>()!,
            _progress = left.Get<MeshView>()!,
            _progressBackground = back.Get<MeshView>()!,
            ProgressSteps = [.. Enumerable.Range(0, RingSteps + 1).Select(step => Arc(step).ToMesh("TimeLeft"))],
        });
        return node;

        static Material Light() => new("TimeLeft") { Glow = 1 };
    }

    /// <summary>So many sixtieths of a ring, against the clock: it shrinks with it.</summary>
    private static MeshBuilder Arc(int steps)
    {
        var arc = new MeshBuilder { Grain = 0 };
        for (var i = RingSteps - steps; i < RingSteps; i++)
        {
            Vector2 from = Way(i), to = Way(i + 1);
            arc.Ground(Color.White, 0, from * RingRadius, to * RingRadius, to * (RingRadius + RingWidth), from * (RingRadius + RingWidth));
        }

        return arc;

        static Vector2 Way(int step)
        {
            (var sin, var cos) = MathF.SinCos(step * MathF.Tau / RingSteps);
            return new Vector2(sin, cos);
        }
    }

    private static SceneObject Follower(string id, int look)
    {
        var follower = Cast.Survivor(look).Copy();
        // Nobody fights here.
        follower.GetAllBelow<Collider>(includeInactive: true).ForEach(collider => collider.Destroy());
        follower.Get<CombatRescueeView>()!.Destroy();
        follower.Transform.LocalScale = new Vector3(MapPlace.FigureScale * 0.94f);
        follower.Add(new MapRescueeBehaviour { Id = id, _animator = follower.Get<Animator>()! });
        follower.Add(new ElbowRoom());
        follower.Add(new FreeGround());
        return follower;
    }

    private static SceneObject Flat(string name, Material material, int order, MeshBuilder mesh) =>
        Node(name, new MeshView { Mesh = mesh.ToMesh(name), Material = material, GroundOrder = order, CastsShadow = false });
}
