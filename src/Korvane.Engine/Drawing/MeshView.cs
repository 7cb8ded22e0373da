using System.Numerics;

namespace Korvane.Engine;

/// <summary>Shows a rigid mesh where its object stands.</summary>
public sealed class MeshView : Drawable
{
    public Mesh? Mesh { get; set; }

    internal override (Vector3 Centre, float Radius) Bounds => Around(Mesh, Transform.LocalToWorld);
}
