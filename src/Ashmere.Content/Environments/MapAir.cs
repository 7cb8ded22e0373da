namespace Ashmere.Content.Environments;

using Ashmere.Map;

/// <summary>Everything over the map that is never still: clouds throw shadows by day, mist drifts and fireflies dance at night.</summary>
public sealed class MapAir : SceneComponent
{
    private const int CloudCount = 4;
    private const float CloudSpeed = 7, SkyWidth = 900;
    private const float MistWay = 9, MistSeconds = 90;

    private readonly Transform[] _clouds = new Transform[CloudCount];

    /// <summary>The air lies around it.</summary>
    public required Transform Center { get; set; }

    /// <summary>One cloud's shadow, to be copied.</summary>
    public static SceneObject Cloud()
    {
        var mesh = new MeshBuilder { Grain = 0 };
        Span<Vector2> rim = stackalloc Vector2[9];
        foreach ((var x, var z, var radius) in (ReadOnlySpan<(float, float, float)>)[(0, 0, 46), (44, 10, 34), (-40, -8, 30), (14, 30, 26)])
        {
            for (var i = 0; i < rim.Length; i++)
            {
                (var sin, var cos) = MathF.SinCos(i * MathF.Tau / rim.Length);
                rim[i] = new Vector2(x + cos * radius, z + sin * radius * 0.7f);
            }

            mesh.Ground(Color.White, 0, rim);
        }

        return Screens.SceneDesign.Node("Cloud", new MeshView { Mesh = mesh.ToMesh("Cloud"), ShadowOnly = true });
    }

    protected override void OnCreate()
    {
        for (var i = 0; i < CloudCount; i++)
            _clouds[i] = Transform.Children[i];
    }

    protected override void OnEnable()
    {
        for (var i = 0; i < CloudCount; i++)
            _clouds[i].Position = Center.Position + new Vector3((i + 0.5f) / CloudCount * SkyWidth - SkyWidth / 2, 0, (i * 2 % CloudCount - 1.5f) * 190);
    }

    protected override void OnFrame()
    {
        var look = MapAssets.Look;
        var time = (float)World.Clock.Time;
        var isDay = look.Mist.Color.A == 0;
        foreach (var cloud in _clouds)
        {
            cloud.Owner.Active = isDay;
            Vector3 place = cloud.Position + new Vector3(CloudSpeed * World.Clock.Delta, 0, 0), away = place - Center.Position;
            // Who leaves the sky on one side comes back on the other, also when the player has walked on.
            cloud.Position = Center.Position + new Vector3(Wrap(away.X), 0, Wrap(away.Z));
        }

        look.Mist.Drift = new Vector3(MathF.Sin(time * MathF.Tau / MistSeconds) * MistWay, 0, MathF.Cos(time * MathF.Tau / MistSeconds * 0.7f) * MistWay * 0.4f);
        for (var i = 0; i < look.LooseLamplight.Length; i++)
            look.LooseLamplight[i].Color = look.Lamplight.Color.WithAlpha(look.Lamplight.Color.A * Flicker(time, i));
        for (var i = 0; i < look.Fireflies.Length; i++)
        {
            var swarm = look.Fireflies[i];
            swarm.Drift = new Vector3(MathF.Sin(time * 0.5f + i * 2), MathF.Sin(time * 0.9f + i) * 0.5f, MathF.Cos(time * 0.37f + i)) * 1.6f;
            if (!isDay)
                swarm.Color = swarm.Color.WithAlpha(0.55f + 0.44f * MathF.Sin(time * 1.3f + i * MathF.PI));
        }
    }

    /// <summary>Mostly steady. Now and then two waves meet, and the light dips.</summary>
    private static float Flicker(float time, int lamp) =>
        MathF.Sin(time * 10.5f + lamp * 2) + MathF.Sin(time * (2.3f + lamp * 0.7f)) > 1.45f ? 0.35f : 1;

    private static float Wrap(float away) => away - MathF.Round(away / SkyWidth) * SkyWidth;
}
