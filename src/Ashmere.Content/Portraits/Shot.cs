namespace Ashmere.Content.Portraits;

/// <summary>Where a camera stands before its subject, which is at the origin and faces ahead, and what size the picture has.</summary>
public readonly record struct Shot(Vector3 Eye, Vector3 At, float FieldOfView, int Width = 480, int Height = 528)
{
    /// <summary>What is up in the picture: a tilt makes long things fit.</summary>
    public Vector3 Up { get; init; } = Vector3.UnitY;

    /// <summary>How far the camera sees, in metres.</summary>
    public float Far { get; init; } = 30;

    /// <summary>That of the studio where it is missing.</summary>
    public LightPalette? Light { get; init; }

    /// <summary>With more around it, for a picture so many times as high.</summary>
    public Shot Grown(float times) => this with { FieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(MathF.Tan(float.DegreesToRadians(FieldOfView / 2)) * times)) };

    public Quaternion Turn
    {
        get
        {
            var ahead = Vector3.Normalize(At - Eye);
            var right = Vector3.Normalize(Vector3.Cross(Up, ahead));
            var up = Vector3.Cross(ahead, right);
            return Quaternion.CreateFromRotationMatrix(new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, ahead.X, ahead.Y, ahead.Z, 0, 0, 0, 0, 1));
        }
    }
}
