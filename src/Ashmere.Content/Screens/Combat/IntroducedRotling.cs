namespace Ashmere.Content.Screens;

using Ashmere.Content.Figures;

/// <summary>A rotling with a light edge around it, as if cut out of paper.</summary>
public static class IntroducedRotling
{
    private const float Edge = 0.013f;

    /// <summary>In metres. Where limbs meet, the edge of one would cut through the skin of the other.</summary>
    private const float Behind = 0.04f;

    public static SceneObject Create(RotlingType type)
    {
        var rotling = Cast.Rotling(type).Copy();
        // The picture ends above the head of a tall man.
        rotling.Transform.LocalScale = Vector3.One * float.Min(1, 1.06f / Rotlings.All[type].Height);
        var body = rotling.Get<FigureView>()!;
        var hull = new FigureView
        {
            Mesh = new Mesh("Hull", Hull(body.Mesh!.Vertices)) { BindPoses = body.Mesh.BindPoses }, Bones = body.Bones, CastsShadow = false,
            Material = new Material("Edge") { Cover = Colors.Bone, Glow = 1, Behind = Behind },
        };
        rotling.AddChild(new SceneObject("Edge")).Add(hull);
        hull.Owner.Add(new PaperEdge { Hull = hull });
        rotling.Add(new RotlingIntroModelHelper { SkinnedMeshOutllneRenderers = [hull], Head = rotling.Find(Skeleton.NameOf(Bone.Head))! });
        return rotling;
    }

    /// <summary>The same skin a little larger and inside out, so that only what reaches beyond the body is seen.</summary>
    private static MeshVertex[] Hull(MeshVertex[] skin)
    {
        // Faces are flat, so the corners that they share need a common way out.
        Dictionary<Vector3, Vector3> outwards = [];
        foreach (var vertex in skin)
            outwards[vertex.Position] = outwards.GetValueOrDefault(vertex.Position) + vertex.Normal;
        MeshVertex[] hull = [.. skin];
        foreach (ref var vertex in hull.AsSpan())
        {
            var way = outwards[vertex.Position];
            vertex.Position += (way.LengthSquared() > 1e-6f ? Vector3.Normalize(way) : vertex.Normal) * Edge;
        }

        for (var i = 0; i < hull.Length; i += 3)
            (hull[i + 1], hull[i + 2]) = (hull[i + 2], hull[i + 1]);
        return hull;
    }

    /// <summary>Shows the edge as soon as it has a width.</summary>
    private sealed class PaperEdge : SceneComponent
    {
        public required FigureView Hull { get; set; }

        protected override void OnLateFrame() => Hull.Enabled = Hull.OwnMaterial().GetNumber("_OutlineWidth") > 0;
    }
}
