namespace Ashmere.Content.Environments;

/// <summary>
/// Everything that stands still in a place, in as few meshes as possible: flat layers on the ground, each covering the one
/// before it, and all that stands on them.
/// </summary>
public sealed class Scenery(string name)
{
    /// <summary>Under the open sky. Boots and wheels leave less of the snow on the ground.</summary>
    private static readonly Material s_openGround = new("Open ground") { Snow = 0.7f }, s_openSolids = new("Open solids") { Snow = 1 };

    private readonly List<MeshBuilder> _layers = [];

    public MeshBuilder Solids { get; } = new();

    /// <summary>What stands so far aside that only wide windows see it, and others needn't draw it. Only with <see cref="Eye"/>.</summary>
    public MeshBuilder Beside { get; } = new();

    /// <summary>A layer of the ground; 0 is the lowest.</summary>
    public MeshBuilder Ground(int layer)
    {
        while (_layers.Count <= layer)
            _layers.Add(new MeshBuilder { Grain = 0 });
        return _layers[layer];
    }

    /// <summary>A way with round bends and ends.</summary>
    public void AddPath(int layer, float width, Color ink, params ReadOnlySpan<Vector2> bends)
    {
        var ground = Ground(layer);
        Span<Vector2> disc = stackalloc Vector2[10];
        for (var i = 0; i < bends.Length; i++)
        {
            for (var k = 0; k < disc.Length; k++)
            {
                (var sin, var cos) = MathF.SinCos(k * MathF.Tau / disc.Length);
                disc[k] = bends[i] + new Vector2(cos, sin) * (width / 2);
            }

            ground.Ground(ink, 0, disc);
            if (i == 0)
                continue;
            Vector2 along = Vector2.Normalize(bends[i] - bends[i - 1]), aside = new Vector2(-along.Y, along.X) * (width / 2);
            ground.Ground(ink, 0, bends[i - 1] + aside, bends[i] + aside, bends[i] - aside, bends[i - 1] - aside);
        }
    }

    public void AddRectangle(int layer, Color ink, float left, float near, float right, float far) =>
        Ground(layer).Ground(ink, 0, new(left, near), new(right, near), new(right, far), new(left, far));

    /// <summary>A circle of dashes, or a whole one.</summary>
    public void AddRing(int layer, Color ink, float radius, float width, int pieces, int gapEvery = int.MaxValue)
    {
        for (var i = 0; i < pieces; i++)
        {
            if (i % gapEvery == gapEvery - 1)
                continue;
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / pieces);
            (var nextSin, var nextCos) = MathF.SinCos((i + 1) * MathF.Tau / pieces);
            Vector2 from = new(cos, sin), to = new(nextCos, nextSin);
            Ground(layer).Ground(ink, 0, from * radius, to * radius, to * (radius + width), from * (radius + width));
        }
    }

    /// <summary>An uneven stain of mud, moss or water.</summary>
    public void AddPatch(int layer, Color ink, Vector2 middle, Vector2 size, Random chance)
    {
        Span<Vector2> rim = stackalloc Vector2[6];
        for (var i = 0; i < rim.Length; i++)
        {
            (var sin, var cos) = MathF.SinCos(i * MathF.Tau / rim.Length);
            rim[i] = middle + new Vector2(cos, sin) * size * (0.6f + 0.6f * chance.NextSingle());
        }

        Ground(layer).Ground(ink, 0, rim);
    }

    /// <summary>Where the player's eye is, if it stays there: then what it can't see is left out.</summary>
    public Vector3? Eye { get; init; }

    /// <summary>Only needed with <see cref="Eye"/>.</summary>
    public Vector3 ToSun { get; init; }

    public SceneObject ToObject()
    {
        var place = new SceneObject(name);
        place.AddChild(new SceneObject("Floor")).Add(new BoxCollider { Center = new Vector3(0, -1, 0), Size = new Vector3(2000, 2, 2000) });
        if (Eye is { } eye)
        {
            AddGround(place, eye);
            AddSolids(place, Solids, eye);
            var beside = new SceneObject("Beside");
            AddSolids(beside, Beside, eye);
            place.Add(new WideView { Content = place.AddChild(beside) });
            return place;
        }

        for (var i = 0; i < _layers.Count; i++)
            place.AddChild(new SceneObject($"Ground{i}")).Add(new MeshView { Mesh = _layers[i].ToMesh($"{name}Ground{i}"), GroundOrder = i + 1, CastsShadow = false });
        place.AddChild(new SceneObject("Solids")).Add(new MeshView { Mesh = Solids.ToMesh(name) });
        return place;
    }

    /// <summary>The layers lie on one another like paper, the uppermost first: what it covers is never painted.</summary>
    private void AddGround(SceneObject place, Vector3 eye)
    {
        List<MeshVertex> inside = [], outside = [];
        for (var i = _layers.Count - 1; i >= 0; i--)
        {
            foreach (var face in _layers[i].ToVertices().Chunk(3))
                (Array.Exists(face, v => LeavesPicture(v.Position, eye)) ? outside : inside).AddRange(face.Select(v => v with { Position = v.Position with { Y = i * 0.0006f } }));
        }

        foreach (var part in (ReadOnlySpan<List<MeshVertex>>)[inside, outside])
            place.AddChild(new SceneObject("Ground"))
                .Add(new MeshView { Mesh = new Mesh(name + "Ground", [.. part]), Material = s_openGround, GroundOrder = 1, CastsShadow = false });
    }

    /// <summary>Half of all faces look away from the eye, and what is near spares what it hides.</summary>
    private void AddSolids(SceneObject place, MeshBuilder solids, Vector3 eye)
    {
        const float margin = 0.4f;
        MeshVertex[][] faces = [.. solids.ToVertices().Chunk(3)];
        IEnumerable<MeshVertex[]> seen = faces.Where(f => Vector3.Dot(f[0].Normal, eye - f[0].Position) > -margin).OrderBy(f => Vector3.DistanceSquared(eye, Middle(f)));
        foreach (var part in seen.GroupBy(f => Array.Exists(f, v => LeavesPicture(v.Position, eye))))
            place.AddChild(new SceneObject("Solids")).Add(new MeshView { Mesh = new Mesh(name, [.. part.SelectMany(f => f)]), Material = s_openSolids, CastsShadow = false });
        foreach (var part in faces.Where(ThrowsShadow).GroupBy(f => Array.Exists(f, v => LeavesPicture(Fallen(v.Position), eye))))
            place.AddChild(new SceneObject("Shadows")).Add(new MeshView { Mesh = new Mesh(name + "Shadows", [.. part.SelectMany(f => f)]), ShadowOnly = true });

        Vector3 Fallen(Vector3 p) => new(p.X - ToSun.X / ToSun.Y * p.Y, 0, p.Z - ToSun.Z / ToSun.Y * p.Y);
    }

    /// <summary>Only what is larger than a hand, and near enough for somebody to see it.</summary>
    private bool ThrowsShadow(MeshVertex[] face)
    {
        Vector3 a = face[1].Position - face[0].Position, b = face[2].Position - face[0].Position;
        float area = Vector3.Cross(a, b).Length() / 2, longest = MathF.Max(MathF.Max(a.Length(), b.Length()), Vector3.Distance(face[1].Position, face[2].Position));
        return Vector3.Dot(face[0].Normal, ToSun) > 0 && area > 0.02f && area * 2 > longest * 0.05f && Middle(face).Z < 45;
    }

    private static Vector3 Middle(MeshVertex[] face) => (face[0].Position + face[1].Position + face[2].Position) / 3;

    /// <summary>One corner far outside an upright picture makes the processor cut every triangle of its mesh.</summary>
    private static bool LeavesPicture(Vector3 p, Vector3 eye) =>
        p.Z - eye.Z < 0.3f || MathF.Abs(p.X - eye.X) > 0.325f * (p.Z - eye.Z) || MathF.Abs(p.Y - eye.Y) > 0.56f * (p.Z - eye.Z);
}
