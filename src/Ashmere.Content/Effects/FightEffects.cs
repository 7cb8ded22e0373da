using System.Numerics;
using Ashmere.Content.Shapes;
using Korvane.Engine;
using static Korvane.Engine.Color;

namespace Ashmere.Content.Effects;

/// <summary>
/// What flies about in fights. The drowned don't bleed: they give off dust, moss and splinters. Each effect is a template
/// that plays once as soon as a copy is active; its own up axis is the way things fly.
/// </summary>
public static class FightEffects
{
    private static readonly Mesh s_chip = Solid("Chip", mesh => mesh.Box(Vector3.Zero, new(0.5f, 0.22f, 1), White));
    private static readonly Mesh s_clod = Solid("Clod", mesh => mesh.Ball(Vector3.Zero, new Vector3(0.5f, 0.4f, 0.5f), White, 5, 3));
    private static readonly Mesh s_puff = Solid("Puff", mesh => mesh.Ball(Vector3.Zero, 0.5f, White, 6, 4));
    private static readonly Mesh s_shard = Solid("Shard", mesh => mesh.Sheet(White, new(-0.5f, 0, -0.2f), new(0.5f, 0, 0), new(-0.1f, 0, 0.5f)));
    private static readonly Mesh s_case = Solid("Case", mesh => mesh.Limb(new(0, 0, -0.5f), new(0, 0, 0.5f), 0.22f, 0.22f, White, 6));

    private static readonly Color s_moss = Hex("#7E9160"), s_peat = Hex("#4A4034"), s_dust = Hex("#C9BE9F");

    /// <summary>Where a shot leaves the barrel; it flies along the muzzle's own forward axis.</summary>
    public static SceneObject MuzzleFlash { get; } = Effect("MuzzleFlash",
        Ahead(Disc(Inks.Lantern, Hex("#FF7A45").WithAlpha(0), 1) with { Size = 0.2f, Speed = 0.2f, Life = 0.07f, Growth = 1.6f }),
        Ahead(Disc(Hex("#FFF3C8"), Inks.Lantern.WithAlpha(0), 6) with { Size = 0.06f, Speed = 4, Life = 0.08f, Spread = 14, Growth = 0.3f }),
        Ahead(Puffs(Hex("#D9D3C4"), 2) with { Size = 0.05f, Speed = 1, Life = 0.3f, Spread = 25 }));

    /// <summary>The default impact of a shot.</summary>
    public static SceneObject Impact { get; } = Effect("Impact", Puffs(s_dust, 5), Bits(s_clod, Hex("#8A7E68"), 6));

    public static SceneObject MetalImpact { get; } = Effect("MetalImpact",
        Disc(Hex("#FFF3C8"), Inks.Ember.WithAlpha(0), 12) with { Size = 0.03f, Speed = 5, Life = 0.25f, Gravity = 9, Spread = 60, Growth = 0.4f });

    public static SceneObject WoodImpact { get; } = Effect("WoodImpact", Puffs(Hex("#B79A74"), 3), Bits(s_chip, Hex("#A98358"), 9));
    public static SceneObject GlassImpact { get; } = Effect("GlassImpact", Bits(s_shard, Hex("#BFE3D8"), 14));
    public static SceneObject ConcreteImpact { get; } = Effect("ConcreteImpact", Puffs(Hex("#C9C2AC"), 7), Bits(s_clod, Hex("#B9B39F"), 5));
    public static SceneObject Ricochet { get; } = MetalImpact;

    /// <summary>A rotling is hit: with gore on moss and peat fly, otherwise dust alone.</summary>
    public static SceneObject MossBurst { get; } = Effect("MossBurst", Puffs(s_moss, 4), Bits(s_clod, s_moss, 9), Bits(s_chip, s_peat, 6));

    public static SceneObject DustBurst { get; } = Effect("DustBurst", Puffs(s_dust, 7));

    /// <summary>An arm, a leg or a head comes off.</summary>
    public static SceneObject LimbBurst { get; } = Effect(
        "LimbBurst", Puffs(s_peat, 6), Bits(s_clod, s_moss, 16), Bits(s_chip, Hex("#D8CBA6"), 6), Bits(s_chip, s_peat, 10));

    public static SceneObject HeadshotFlash { get; } = Effect("HeadshotFlash",
        Disc(Hex("#FFF3C8").WithAlpha(0.9f), Inks.Lantern.WithAlpha(0), 1) with { Size = 0.25f, Speed = 0, Life = 0.14f, Growth = 3.2f },
        Disc(Inks.Lantern, Inks.Ember.WithAlpha(0), 10) with { Size = 0.05f, Speed = 3.4f, Life = 0.3f, Growth = 0.2f });

    public static SceneObject Explosion { get; } = Effect("Explosion",
    [
        .. Blast(spread: 85), Puffs(s_dust, 22) with { Size = 0.4f, Speed = 5.5f, Life = 0.8f, Spread = 90, Gravity = 5 },
        Bits(s_clod, s_peat, 18) with { Size = 0.13f, Speed = 7, Life = 1.3f }
    ]);

    public static SceneObject AirExplosion { get; } = Effect("AirExplosion", Blast(spread: 180));

    /// <summary>The ground answers a blow that hits everyone around.</summary>
    public static SceneObject Shockwave { get; } = Effect("Shockwave",
        Puffs(s_dust, 26) with { Size = 0.26f, Speed = 4.5f, Life = 0.6f, Spread = 90, Gravity = 7 }, Bits(s_clod, Hex("#8A7E68"), 10));

    /// <summary>Breath that shows in the cold. It goes on until it is stopped.</summary>
    public static SceneObject WinterBreath { get; } = Effect("WinterBreath",
        Ahead(Disc(White.WithAlpha(0.35f), White.WithAlpha(0), 0) with { Size = 0.05f, Speed = 0.35f, Life = 1.1f, Spread = 16, Growth = 4, Rate = 3, Loops = true }));

    /// <summary>Empty cases: emit one for each shot.</summary>
    public static SceneObject Cases { get; } = Effect("Cases", Bits(s_case, Inks.Brass, 0) with { Size = 0.035f, Speed = 2.2f, Life = 0.9f, Spread = 18 });

    /// <summary>The streak of a shot, one metre long and ahead.</summary>
    public static SceneObject Tracer { get; } = CreateTracer();

    private static SceneObject CreateTracer()
    {
        var mesh = new MeshBuilder { Glow = 1 };
        mesh.Limb(new(0, 0, -0.7f), new(0, 0, 0.3f), 0.002f, 0.012f, Hex("#FFE7A8"), 4);
        var tracer = new SceneObject("Tracer");
        tracer.Add(new MeshView { Mesh = mesh.ToMesh("Tracer"), CastsShadow = false });
        return tracer;
    }

    private static Emitter Disc(Color from, Color to, int burst) => new(from, to) { Burst = burst };

    /// <summary>Clouds are cut from the same blocks as everything else, and dwindle instead of fading.</summary>
    private static Emitter Puffs(Color ink, int burst) => new(ink, ink) { Burst = burst, Mesh = s_puff, Size = 0.13f, Speed = 1, Life = 0.55f, Spread = 60, Growth = 0 };

    private static Emitter Bits(Mesh mesh, Color ink, int burst) => new(ink, ink)
    {
        Burst = burst, Mesh = mesh, Size = 0.045f, Speed = 3, Life = 0.7f, Spread = 55, Gravity = 9.8f, Growth = 0.6f
    };

    private static Emitter[] Blast(float spread) =>
    [
        Disc(Hex("#FFF3C8"), Inks.Lantern.WithAlpha(0), 1) with { Size = 2.4f, Speed = 0, Life = 0.12f, Growth = 1.8f },
        Puffs(Inks.Lantern, 8) with { Size = 1.1f, Speed = 1.6f, Life = 0.35f, Spread = spread },
        Puffs(Inks.Ember, 14) with { To = Hex("#8E4A3A"), Size = 0.9f, Speed = 3.2f, Life = 0.6f, Spread = spread },
        Puffs(Hex("#5E5A50"), 12) with { To = Hex("#8A8474"), Size = 0.8f, Speed = 1.7f, Life = 1.5f, Spread = spread, Gravity = -1 },
    ];

    private static Emitter Ahead(Emitter emitter) => emitter with { Forward = true };
    private static SceneObject Effect(string name, params Emitter[] emitters) => Emitter.Combine(name, emitters);

    private static Mesh Solid(string name, Action<MeshBuilder> build)
    {
        var mesh = new MeshBuilder();
        build(mesh);
        return mesh.ToMesh(name);
    }
}
