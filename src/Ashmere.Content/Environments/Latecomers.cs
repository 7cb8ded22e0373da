namespace Ashmere.Content.Environments;

using Ashmere.Combat;

/// <summary>Those who are still to come to a fight wait before the sun, where everybody sees how many they are.</summary>
public sealed class Latecomers : SceneComponent
{
    private const int Most = 30;
    private const float Nearest = 40, Gap = 0.42f, Wading = -0.35f, Gone = -2.2f, LeavingSpeed = 1.6f;

    private static readonly Mesh s_figure = Build();

    private readonly List<Transform> _figures = [];
    private CombatController? _fight;

    protected override void OnStart()
    {
        _fight = World.Find<CombatController>();
        for (var i = 0; i < Most; i++)
        {
            var figure = Owner.AddChild(new SceneObject("Figure")).Transform;
            figure.Owner.Add(new MeshView { Mesh = s_figure, CastsShadow = false });
            figure.LocalPosition = new Vector3((i * 7 % Most - (Most - 1) / 2f) * Gap, Wading, Nearest + i * 0.3f);
            figure.LocalScale = new Vector3(i % 2 == 0 ? 1 : -1, 0.92f + i * 5 % 4 * 0.06f, 1);
            _figures.Add(figure);
        }
    }

    protected override void OnFrame()
    {
        // The nearest goes first.
        var gone = Most - (_fight.Alive()?.RotlingsToCome ?? 0);
        for (var i = 0; i < Most; i++)
        {
            var figure = _figures[i];
            var place = figure.LocalPosition;
            var height = i < gone ? MathF.Max(place.Y - LeavingSpeed * World.Clock.Delta, Gone) : Wading;
            figure.LocalPosition = place with { Y = height };
            figure.LocalRotation = Angles.ToRotation(0, 0, 4 * MathF.Sin((float)World.Clock.Time * 1.3f + i * 2.1f));
            figure.Owner.Active = height > Gone;
        }
    }

    private static Mesh Build()
    {
        Color ink = Color.Hex("#7E8583"), eye = Color.Hex("#FFFF8A");
        var figure = new MeshBuilder { Grain = 0 };
        figure.Limb(new(-0.15f, 0, 0), new(-0.09f, 0.92f, 0), 0.07f, 0.1f, ink, 4).Limb(new(0.12f, 0, 0), new(0.1f, 0.92f, 0), 0.07f, 0.1f, ink, 4);
        figure.Limb(new(0, 0.86f, 0), new(0.05f, 1.46f, 0), 0.14f, 0.25f, ink, 5).Limb(new(0.06f, 1.46f, 0), new(0.15f, 1.84f, 0), 0.09f, 0.15f, ink, 5);
        // One arm hangs, the other one already reaches out.
        figure.Limb(new(-0.2f, 1.44f, 0), new(-0.36f, 1.08f, 0), 0.07f, 0.05f, ink, 4).Limb(new(-0.36f, 1.08f, 0), new(-0.34f, 0.7f, 0), 0.05f, 0.05f, ink, 4);
        figure.Limb(new(0.28f, 1.42f, 0), new(0.5f, 1.2f, 0), 0.07f, 0.05f, ink, 4).Limb(new(0.5f, 1.2f, 0), new(0.62f, 1.5f, 0), 0.05f, 0.04f, ink, 4);
        figure.Box(new(0.07f, 1.72f, -0.16f), new(0.08f, 0.07f, 0.02f), eye).Box(new(0.2f, 1.7f, -0.16f), new(0.08f, 0.07f, 0.02f), eye);
        return figure.ToMesh("Latecomer");
    }
}
