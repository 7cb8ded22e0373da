namespace Korvane.Engine;

using System.Numerics;

/// <summary>Shows a mesh that bends with its bones.</summary>
public sealed class FigureView : Drawable
{
    public const int MostBones = 40;

    /// <summary>Its vertices name bones by their places in <see cref="Bones"/>; its bind poses stand in the same order.</summary>
    public Mesh? Mesh { get; set; }

    /// <summary>At most <see cref="MostBones"/>.</summary>
    public Transform[] Bones { get; set; } = [];

    /// <summary>A coarser mesh with the same bones, which throws the shadow; the mesh itself if there is none.</summary>
    public Mesh? FarMesh { get; set; }

    /// <summary>What throws the shadow, if that is plainer still.</summary>
    public Mesh? ShadowMesh { get; set; }

    /// <summary>Where the eyes look, in metres aside and up, and from 0 to 1 how far they are closed. Eyes are what has tint 3.</summary>
    public Vector3 Eyes { get; set; }

    /// <summary>
    /// How far it reaches beyond its resting shape, in sizes of that shape: a little when figures stretch and fall, more if
    /// its motion takes it to another place.
    /// </summary>
    public float Stretch { get; set; } = 1.2f;

    public override (Vector3 Centre, float Radius) Bounds
    {
        get
        {
            var toWorld = Bones.Length > 0 && Mesh?.BindPoses.Length > 0 ? BoneToWorld(0) : Transform.LocalToWorld;
            (var centre, var radius) = Around(Mesh, toWorld);
            return (centre, radius * Stretch);
        }
    }

    /// <summary>Takes a point of the resting mesh to where the bone has moved it.</summary>
    public Matrix4x4 BoneToWorld(int bone) => Mesh!.BindPoses[bone] * Bones[bone].LocalToWorld;
}
