namespace Korvane.Engine;

using System.Numerics;

/// <summary>Shows a rigid mesh where its object stands.</summary>
public sealed class MeshView : Drawable
{
    public Mesh? Mesh { get; set; }

    /// <summary>
    /// For things in great number that seldom move or change, such as houses: they are drawn together with their
    /// neighbours. One that does change is drawn by itself until it has come to rest. Set it before the object enters a
    /// scene. Such things are never told that they became visible.
    /// </summary>
    public bool Still { get; set; }

    internal StillMember? Member { get; set; }

    public override (Vector3 Centre, float Radius) Bounds => Member is { Merged: true } ? (default, -1) : Around(Mesh, Transform.LocalToWorld);

    protected internal override void OnDestroy() => Member?.Leave();
}
