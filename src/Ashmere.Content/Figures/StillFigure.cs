namespace Ashmere.Content.Figures;

/// <summary>Makes crowds that only stand there cheap.</summary>
public static class StillFigure
{
    /// <summary>The figure's skin in the world, as it stands at this moment.</summary>
    public static MeshVertex[] Freeze(this FigureView figure)
    {
        MeshVertex[] skin = [.. figure.Mesh!.Vertices];
        Matrix4x4[] bones = [.. Enumerable.Range(0, figure.Bones.Length).Select(figure.BoneToWorld)];
        foreach (ref var vertex in skin.AsSpan())
        {
            var moved = Matrix4x4.Lerp(bones[vertex.Bone], bones[vertex.SecondBone], vertex.SecondWeight / 255f);
            vertex.Position = Vector3.Transform(vertex.Position, moved);
            vertex.Normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, moved));
        }

        return skin;
    }
}
