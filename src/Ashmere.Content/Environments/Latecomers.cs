namespace Ashmere.Content.Environments;

using Ashmere.Combat;
using static Ashmere.Content.Screens.SceneDesign;

/// <summary>
/// Those who are still to come to a fight wait on a hill before the sun, where everybody sees how many they are. Whoever comes
/// leaves it, and when it is empty, nobody else comes.
/// </summary>
public sealed class Latecomers : SceneComponent
{
    private const int Most = 40, InRow = 8;

    /// <summary>Of the hill, which covers a good part of the sun's left half from every place.</summary>
    private const float Distance = 60, Middle = 1.1f, Crest = 5.1f, Foot = -1, HalfWidth = 3.1f;
    private const float Gap = 0.9f, Size = 1.3f, RowHeight = 1.15f, Gone = -3, LeavingSpeed = 2.2f;

    private readonly List<Transform> _figures = [];
    private CombatController? _fight;
    private SceneObject _hill = null!;

    public required Mesh Figure { get; init; }
    public required Mesh Hill { get; init; }

    public static SceneObject Create(Daylight time)
    {
        var ink = Color.Lerp(time.Light.Fog, time.Distance, 0.7f);
        return Node("Latecomers", new Latecomers { Figure = BuildFigure(Color.Lerp(ink, Inks.Gun, 0.75f), time.Light.Disc), Hill = BuildHill(ink) });
    }

    protected override void OnStart()
    {
        _fight = World.Find<CombatController>();
        // Where nobody waits, it would only hide the sun.
        _hill = Show("Hill", Hill).Owner;
        _hill.Active = false;
        for (var i = 0; i < Most; i++)
        {
            // From the middle to both sides, and then the next row behind.
            int row = i / InRow, place = i % InRow;
            var aside = (place % 2 == 0 ? 1 : -1) * (place + 1) / 2 + row % 2 * 0.5f;
            var figure = Show("Figure", Figure);
            figure.LocalPosition = new Vector3(Middle + aside * Gap, Gone, Distance + 0.5f + row);
            figure.LocalScale = new Vector3(i % 3 == 0 ? -Size : Size, Size * (0.92f + i * 5 % 4 * 0.05f), Size);
            _figures.Add(figure);
        }
    }

    protected override void OnFrame()
    {
        var toCome = _fight.Alive()?.RotlingsToCome ?? 0;
        _hill.Active |= toCome > 0;
        for (var i = 0; i < Most; i++)
        {
            var figure = _figures[i];
            if (i >= toCome && !figure.Owner.Active)
                continue;
            var place = figure.LocalPosition;
            var height = i < toCome ? HeightAt(place.X) - 0.2f + i / InRow * RowHeight : MathF.Max(place.Y - LeavingSpeed * World.Clock.Delta, Gone);
            figure.LocalPosition = place with { Y = height };
            figure.LocalRotation = Angles.ToRotation(0, 0, 4 * MathF.Sin((float)World.Clock.Time * 1.3f + i * 2.1f));
            figure.Owner.Active = height > Gone;
        }
    }

    private Transform Show(string name, Mesh mesh)
    {
        var shown = Owner.AddChild(new SceneObject(name));
        shown.Add(new MeshView { Mesh = mesh, CastsShadow = false, Fog = false });
        return shown.Transform;
    }

    /// <summary>Down again before the houses of a street, whose pale walls would cut it off.</summary>
    private static float HeightAt(float x) => Foot + (Crest - Foot) * MathF.Exp(-MathF.Pow((x - Middle) / HalfWidth, 2));

    private static Mesh BuildHill(Color ink)
    {
        var hill = new MeshBuilder { Grain = 0, Glow = 1 };
        for (var x = -26; x < 28; x++)
            hill.Face(new(0, 0, 2 * Distance), ink, new(x, -2, Distance), new(x + 1, -2, Distance), new(x + 1, HeightAt(x + 1), Distance), new(x, HeightAt(x), Distance));

        return hill.ToMesh("Latecomers' hill");
    }

    private static Mesh BuildFigure(Color ink, Color eye)
    {
        var figure = new MeshBuilder { Grain = 0, Glow = 1 };
        figure.Limb(new(-0.15f, 0, 0), new(-0.09f, 0.92f, 0), 0.07f, 0.1f, ink, 4).Limb(new(0.12f, 0, 0), new(0.1f, 0.92f, 0), 0.07f, 0.1f, ink, 4);
        figure.Limb(new(0, 0.86f, 0), new(0.05f, 1.46f, 0), 0.14f, 0.25f, ink, 5).Limb(new(0.06f, 1.46f, 0), new(0.15f, 1.84f, 0), 0.09f, 0.15f, ink, 5);
        // One arm hangs, the other one already reaches out.
        figure.Limb(new(-0.2f, 1.44f, 0), new(-0.36f, 1.08f, 0), 0.07f, 0.05f, ink, 4).Limb(new(-0.36f, 1.08f, 0), new(-0.34f, 0.7f, 0), 0.05f, 0.05f, ink, 4);
        figure.Limb(new(0.28f, 1.42f, 0), new(0.5f, 1.2f, 0), 0.07f, 0.05f, ink, 4).Limb(new(0.5f, 1.2f, 0), new(0.62f, 1.5f, 0), 0.05f, 0.04f, ink, 4);
        figure.Box(new(0.07f, 1.72f, -0.16f), new(0.08f, 0.07f, 0.02f), eye).Box(new(0.2f, 1.7f, -0.16f), new(0.08f, 0.07f, 0.02f), eye);
        return figure.ToMesh("Latecomer");
    }
}
