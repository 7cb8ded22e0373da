namespace Korvane.Engine;

using System.Numerics;

/// <summary>Turns between degrees and rotations: yaw clockwise from above, negative pitch looks up, order z, x, y.</summary>
public static class Angles
{
    private const float ToRadians = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    public static Quaternion ToRotation(float pitch, float yaw, float roll = 0) => ToRotation(new Vector3(pitch, yaw, roll));

    public static Vector3 FromRotation(Quaternion q)
    {
        var sinPitch = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        var pitch = MathF.Asin(sinPitch);
        float yaw, roll;
        if (MathF.Abs(sinPitch) > 0.99999f)
        {
            // Looking straight up or down, yaw and roll turn about the same axis.
            yaw = MathF.Atan2(2 * (q.W * q.Y - q.X * q.Z), 1 - 2 * (q.Y * q.Y + q.Z * q.Z));
            roll = 0;
        }
        else
        {
            yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }

        return new Vector3(Positive(pitch), Positive(yaw), Positive(roll));

        static float Positive(float radians)
        {
            var degrees = radians / ToRadians;
            return degrees < 0 ? degrees + 360 : degrees;
        }
    }

    /// <summary>The rotation whose forward points along the direction, upright.</summary>
    public static Quaternion Look(Vector3 direction)
    {
        direction = Vector3.Normalize(direction);
        var pitch = -MathF.Asin(Math.Clamp(direction.Y, -1, 1));
        var yaw = MathF.Atan2(direction.X, direction.Z);
        return Quaternion.CreateFromYawPitchRoll(yaw, pitch, 0);
    }

    /// <summary>Turns one rotation towards another, by so many degrees at most.</summary>
    public static Quaternion Towards(Quaternion from, Quaternion to, float degrees)
    {
        var way = 2 * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(from, to)), 1)) * 180 / MathF.PI;
        return way <= degrees ? to : Quaternion.Slerp(from, to, degrees / way);
    }

    /// <summary>The shortest signed way from one angle to another, in degrees.</summary>
    public static float Difference(float from, float to)
    {
        var d = (to - from) % 360;
        return d > 180 ? d - 360 : d < -180 ? d + 360 : d;
    }
}
