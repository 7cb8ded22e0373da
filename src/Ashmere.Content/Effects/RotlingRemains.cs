namespace Ashmere.Content.Effects;

using Ashmere.Combat;
using static Korvane.Engine.Color;

/// <summary>What shots leave of a rotling: holes, stumps, and whatever flew off and lies about.</summary>
public static class RotlingRemains
{
    private const float LieSeconds = 5, StainSeconds = 9;

    private static readonly Color s_skin = Hex("#A9BFA2"), s_cloth = Hex("#6E7A66"), s_moss = Hex("#7E9160"), s_bone = Hex("#E8DCB8"), s_hole = Hex("#141B18");

    /// <summary>A hole with a rim of moss. It lies on the skin and looks along its own forward axis.</summary>
    public static SceneObject Stain { get; } = CreateStain();

    /// <summary>Where an arm, a leg or a head was.</summary>
    public static SceneObject Stump { get; } = CreateStump();

    public static SceneObject Limb { get; } = Lost("LostLimb", mesh => mesh
        .Limb(new(0, 0, -0.24f), new(0, 0, -0.02f), 0.055f, 0.045f, s_cloth).Limb(new(0, 0, -0.02f), new(0, 0, 0.2f), 0.036f, 0.028f, s_skin)
        .Ball(new(0, 0, 0.24f), new Vector3(0.045f, 0.03f, 0.06f), s_skin, 5, 3).Limb(new(0, 0, -0.3f), new(0, 0, -0.22f), 0.018f, 0.022f, s_bone, 5));

    public static SceneObject Head { get; } = Lost("LostHead", mesh =>
    {
        mesh.Ball(Vector3.Zero, new Vector3(0.11f, 0.14f, 0.125f), s_skin, 7, 5);
        mesh.Box(new(0, -0.09f, 0.07f), new(0.1f, 0.06f, 0.07f), s_skin.Dark(0.8f));
        mesh.Limb(new(0, -0.2f, -0.02f), new(0, -0.1f, 0), 0.03f, 0.04f, s_bone, 5);
        foreach (var side in (ReadOnlySpan<float>)[-0.045f, 0.045f])
            mesh.Box(new(side, 0.01f, 0.115f), new(0.05f, 0.05f, 0.02f), s_hole);
    });

    private static SceneObject CreateStain()
    {
        var mesh = new MeshBuilder { Grain = 0 };
        Blot(mesh, 0.05f, 0, s_moss.Dark(0.72f), 3);
        Blot(mesh, 0.032f, 0.002f, s_hole, 8);
        var stain = new SceneObject("Stain");
        var blot = stain.AddChild(new SceneObject("Blot"));
        blot.Add(new MeshView { Mesh = mesh.ToMesh("Stain"), CastsShadow = false });
        stain.Add(new BloodDecalView { BloodNode = blot, FadeTime = StainSeconds, BlendingCurve = passed => Math.Clamp((1 - passed) * 6, 0, 1) });
        return stain;
    }

    private static void Blot(MeshBuilder mesh, float radius, float height, Color ink, int seed)
    {
        var chance = new Random(seed);
        Span<Vector3> rim = stackalloc Vector3[7];
        for (var i = 0; i < rim.Length; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * 2 * MathF.PI / rim.Length);
            rim[i] = new Vector3(sin, cos, 0) * (radius * (0.75f + 0.5f * chance.NextSingle())) + Vector3.UnitZ * height;
        }

        mesh.Face(-Vector3.UnitZ, ink, rim);
    }

    private static SceneObject CreateStump()
    {
        var stump = new MeshBuilder().Ball(Vector3.Zero, 0.062f, s_moss, 6, 4).Limb(new(0, -0.02f, 0), new(0, 0.09f, 0), 0.02f, 0.014f, s_bone, 5).ToObject("Stump");
        stump.Add(new CombatGorePart());
        return stump;
    }

    /// <summary>The burst of the limb, and the limb itself, which falls and lies there for a while.</summary>
    private static SceneObject Lost(string name, Action<MeshBuilder> build)
    {
        var mesh = new MeshBuilder();
        build(mesh);
        var lost = FightEffects.LimbBurst.Copy();
        lost.Name = name;
        lost.AddChild(new SceneObject("Part")).Add(new ParticleEffect
        {
            Mesh = mesh.ToMesh(name),
            EndColor = White,
            Burst = 1,
            Duration = 0.05f,
            StartSize = Vector2.One,
            StartSpeed = new Vector2(2.4f, 3.6f),
            Lifetime = new Vector2(LieSeconds - 1, LieSeconds + 1),
            Gravity = 9.8f,
            Spread = 25,
        });
        return lost;
    }
}
