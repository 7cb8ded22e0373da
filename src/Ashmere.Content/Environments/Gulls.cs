namespace Ashmere.Content.Environments;

/// <summary>They circle over the town, and follow the player from one quarter to the next.</summary>
public sealed class Gulls : SceneComponent
{
    private const int Count = 9, Faces = 6;
    private const float Size = 6.5f, Lowest = 20, Highest = 30, Narrow = 20, Wide = 62, Ahead = 45;

    /// <summary>How fast they come after the player, as a share of the way in a second.</summary>
    private const float Eagerness = 0.12f;

    private const float Lost = 400;

    private static readonly uint s_white = Color.Hex("#F6F1E4").Packed, s_grey = Color.Hex("#A9B4B4").Packed, s_beak = Color.Hex("#E8A24A").Packed;

    private readonly MeshVertex[] _vertices = new MeshVertex[Count * Faces * 3];
    private Vector3 _middle;
    private float _time;

    public required Transform Center { get; set; }
    public required MeshView View { get; set; }

    public static SceneObject Create(Transform center)
    {
        var gulls = new SceneObject("Gulls");
        var view = gulls.Add(new MeshView { Mesh = new Mesh("Gulls", new MeshVertex[Count * Faces * 3]) });
        gulls.Add(new Gulls { Center = center, View = view });
        return gulls;
    }

    protected override void OnEnable() => _middle = Goal();

    protected override void OnFrame()
    {
        var delta = World.Clock.Delta;
        _time += delta;
        var goal = Goal();
        // Every kilometre the world's origin moves, and nobody would see them for the time of such a flight.
        _middle = Vector3.Distance(_middle, goal) > Lost ? goal : Vector3.Lerp(_middle, goal, 1 - MathF.Exp(-Eagerness * delta));
        Transform.Position = _middle;
        for (var i = 0; i < Count; i++)
        {
            float share = (i * 5 % Count) / (float)Count, round = float.Lerp(Narrow, Wide, share), way = i % 3 == 0 ? -1 : 1;
            var angle = way * _time * (11 / round) + i * 2.4f;
            (var sin, var cos) = MathF.SinCos(angle);
            var height = float.Lerp(Lowest, Highest, i / (float)Count) + 2.5f * MathF.Sin(_time * 0.4f + i);
            // They beat their wings for a while, and then glide.
            var effort = float.Clamp(1.5f * MathF.Sin(_time * 0.5f + i * 1.7f), 0, 1);
            var flap = 0.22f + 0.6f * effort * MathF.Sin(_time * 8.5f + i * 1.9f);
            Draw(i, new Vector3(sin * round, height, cos * round), new Vector3(way * cos, 0, -way * sin), flap);
        }

        View.Mesh!.Set(_vertices);
    }

    private Vector3 Goal() => Center.Position + Vector3.Transform(new Vector3(0, 0, Ahead), Center.Rotation);

    private void Draw(int bird, Vector3 place, Vector3 ahead, float flap)
    {
        var at = bird * Faces * 3;
        ahead *= Size;
        Vector3 right = new(ahead.Z, 0, -ahead.X), up = Vector3.UnitY * Size;
        for (var side = -1; side <= 1; side += 2)
        {
            (var sin, var cos) = MathF.SinCos(flap);
            (var sin2, var cos2) = MathF.SinCos(flap * 0.35f - 0.2f);
            Vector3 joint = place + right * (side * 0.17f * cos) + up * (0.17f * sin), tip = joint + right * (side * 0.24f * cos2) + up * (0.24f * sin2) - ahead * 0.09f;
            Face(place + ahead * 0.07f, joint + ahead * 0.06f, place - ahead * 0.06f, s_white, ref at);
            Face(joint + ahead * 0.06f, tip, place - ahead * 0.06f, s_grey, ref at);
        }

        Face(place + ahead * 0.19f, place - ahead * 0.2f - right * 0.04f, place - ahead * 0.2f + right * 0.04f, s_white, ref at);
        Face(place + ahead * 0.19f, place + right * 0.035f, place - right * 0.035f, s_beak, ref at);
    }

    private static MeshVertex Corner(Vector3 place, uint ink) => new() { Position = place, Normal = Vector3.UnitY, Color = ink };

    /// <summary>The map is only seen from above.</summary>
    private void Face(Vector3 a, Vector3 b, Vector3 c, uint ink, ref int at)
    {
        if (Vector3.Cross(b - a, c - a).Y < 0)
            (b, c) = (c, b);
        _vertices[at++] = Corner(a, ink);
        _vertices[at++] = Corner(b, ink);
        _vertices[at++] = Corner(c, ink);
    }
}
