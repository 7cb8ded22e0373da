using System.Numerics;

namespace Korvane.Engine;

/// <summary>Shows a picture on a flat rectangle in the world, lit by nothing but itself.</summary>
public sealed class PictureView : Drawable
{
    public Picture? Picture { get; set; }

    /// <summary>In the object's own units, around its place.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>What part of the picture: left, top, right, bottom from 0 to 1.</summary>
    public Vector4 Source { get; set; } = new(0, 0, 1, 1);

    /// <summary>Always turned towards the camera.</summary>
    public bool FacesCamera { get; set; }

    /// <summary>
    /// For words on the ground: still things lower than this, such as the house before a narrow street, don't hide them.
    /// What moves is always drawn over them.
    /// </summary>
    public float ShowsOver { get; set; }

    internal override (Vector3 Centre, float Radius) Bounds =>
        Picture == null ? (default, -1) : (Transform.Position, (Size * new Vector2(Transform.WorldScale.X, Transform.WorldScale.Y)).Length() / 2);
}
