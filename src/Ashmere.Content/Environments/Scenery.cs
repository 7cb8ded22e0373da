using System.Numerics;
using Ashmere.Content.Shapes;
using Korvane.Engine;

namespace Ashmere.Content.Environments;

/// <summary>
/// Everything that stands still in a place, in as few meshes as possible: flat layers on the ground, each covering the one
/// before it, and all that stands on them.
/// </summary>
public sealed class Scenery(string name)
{
    private readonly List<MeshBuilder> _layers = [];

    public MeshBuilder Solids { get; } = new();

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
        MeshBuilder ground = Ground(layer);
        Span<Vector2> disc = stackalloc Vector2[10];
        for (int i = 0; i < bends.Length; i++)
        {
            for (int k = 0; k < disc.Length; k++)
            {
                (float sin, float cos) = MathF.SinCos(k * MathF.Tau / disc.Length);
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
        for (int i = 0; i < pieces; i++)
        {
            if (i % gapEvery == gapEvery - 1)
                continue;
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / pieces);
            (float nextSin, float nextCos) = MathF.SinCos((i + 1) * MathF.Tau / pieces);
            Vector2 from = new(cos, sin), to = new(nextCos, nextSin);
            Ground(layer).Ground(ink, 0, from * radius, to * radius, to * (radius + width), from * (radius + width));
        }
    }

    /// <summary>An uneven stain of mud, moss or water.</summary>
    public void AddPatch(int layer, Color ink, Vector2 middle, Vector2 size, Random chance)
    {
        Span<Vector2> rim = stackalloc Vector2[6];
        for (int i = 0; i < rim.Length; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / rim.Length);
            rim[i] = middle + new Vector2(cos, sin) * size * (0.6f + 0.6f * chance.NextSingle());
        }

        Ground(layer).Ground(ink, 0, rim);
    }

    public SceneObject ToObject()
    {
        var place = new SceneObject(name);
        place.AddChild(new SceneObject("Floor")).Add(new BoxCollider { Center = new Vector3(0, -1, 0), Size = new Vector3(2000, 2, 2000) });
        for (int i = 0; i < _layers.Count; i++)
            place.AddChild(new SceneObject($"Ground{i}")).Add(new MeshView { Mesh = _layers[i].ToMesh($"{name}Ground{i}"), GroundOrder = i + 1, CastsShadow = false });
        place.AddChild(new SceneObject("Solids")).Add(new MeshView { Mesh = Solids.ToMesh(name) });
        return place;
    }
}
