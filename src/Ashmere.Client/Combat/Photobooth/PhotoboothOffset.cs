namespace Ashmere.Combat;

/// <summary>How a thing lies on the floor of the photobooth, where that isn't how it was made.</summary>
public sealed class PhotoboothOffset : SceneComponent
{
    public required Transform Target { get; set; }
    public Vector3? LocalPosition { get; set; }

    /// <summary>In degrees.</summary>
    public Vector3? LocalRotation { get; set; }

    public Vector3? LocalScale { get; set; }

    public void Apply()
    {
        Target.LocalPosition = LocalPosition ?? Target.LocalPosition;
        Target.LocalScale = LocalScale ?? Target.LocalScale;
        if (LocalRotation is { } rotation)
            Target.LocalRotation = Angles.ToRotation(rotation);
    }
}
