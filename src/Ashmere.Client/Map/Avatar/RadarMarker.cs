namespace Ashmere.Map;

/// <summary>Lies on a ring around the avatar and points to a mission within reach.</summary>
public sealed class RadarMarker : SceneComponent
{
    public float _RadarRadius { get; set; } = 7;

    public void UpdateRadar(Vector3 markerPosition, Vector3 avatarPosition)
    {
        var way = (markerPosition - avatarPosition) with { Y = 0 };
        if (way.LengthSquared() < 0.01f)
            return;
        Transform.LocalPosition = Vector3.Normalize(way) * _RadarRadius;
        Transform.LocalRotation = Angles.ToRotation(0, float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)));
    }
}
