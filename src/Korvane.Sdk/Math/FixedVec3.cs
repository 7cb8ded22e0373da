/*
 * Does vector arithmetic component by component on FixedPoint, whose wrapping, truncation and
 * division by zero it inherits. Lengths, distances and angles all rest on Dot: SqrMagnitude is a
 * vector's product with itself, and Magnitude is the root of that. Normalize, ClampMagnitude and
 * Angle build on Magnitude in turn, so its range limits apply to them too.
 */
namespace Korvane.Sdk.Math;

/// <summary>A position, direction or speed in space, with the same bits on every machine.</summary>
public struct FixedVec3 : IEquatable<FixedVec3>
{
    /// <summary>
    /// Never assigned, because the default of the struct already has all three components at 0.
    /// </summary>
    public static readonly FixedVec3 Zero;

    public FixedPoint X;
    public FixedPoint Y;
    public FixedPoint Z;

    public FixedVec3(FixedVec3 other) => this = other;

    public FixedVec3(FixedPoint x, FixedPoint y, FixedPoint z)
    {
        X = x;
        Y = y;
        Z = z;
    }

    public readonly FixedPoint Magnitude => FixedPoint.Sqrt(SqrMagnitude);

    /// <summary>
    /// A square must fit 64 bits before it is scaled back, so components have to stay within about
    /// 46340 units. At the small end, 255 steps squared is 65025, which divided by 65536 gives 0,
    /// so a vector with only such components has length 0.
    /// </summary>
    public readonly FixedPoint SqrMagnitude => Dot(this, this);

    public static bool operator ==(FixedVec3 a, FixedVec3 b) => a.X == b.X && a.Y == b.Y && a.Z == b.Z;
    public static bool operator !=(FixedVec3 a, FixedVec3 b) => !(a == b);
    public static FixedVec3 operator +(FixedVec3 a, FixedVec3 b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static FixedVec3 operator -(FixedVec3 a, FixedVec3 b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    public static FixedVec3 operator *(FixedVec3 vector, FixedPoint scalar) =>
        new(vector.X * scalar, vector.Y * scalar, vector.Z * scalar);

    /// <summary>
    /// Two vectors multiply to their dot product, a single number, not to a vector.
    /// </summary>
    public static FixedPoint operator *(FixedVec3 a, FixedVec3 b) => Dot(a, b);

    /// <summary>Dividing by zero gives the zero vector.</summary>
    public static FixedVec3 operator /(FixedVec3 vector, FixedPoint scalar) =>
        new(vector.X / scalar, vector.Y / scalar, vector.Z / scalar);

    public static FixedVec3 Negative(FixedVec3 a) => new(-a.X, -a.Y, -a.Z);

    public static FixedPoint Dot(FixedVec3 a, FixedVec3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    /// <summary>
    /// The order matters: (1,0,0) with (0,1,0) gives (0,0,1), and swapping the two flips the sign.
    /// </summary>
    public static FixedVec3 Cross(FixedVec3 a, FixedVec3 b) =>
        new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);

    public static FixedPoint Distance(FixedVec3 a, FixedVec3 b) => (b - a).Magnitude;

    /// <summary>
    /// Saves the root, so compare the result with a squared limit.
    /// </summary>
    public static FixedPoint DistanceSquared(FixedVec3 a, FixedVec3 b) => (b - a).SqrMagnitude;

    /// <summary>The zero vector stays zero.</summary>
    public static FixedVec3 Normalize(FixedVec3 v) => v / v.Magnitude;

    public static FixedVec3 ClampMagnitude(FixedVec3 vec, FixedPoint maxMagnitude)
    {
        var magnitude = vec.Magnitude;
        // Dividing first keeps the intermediate values small. (3,4,0) limited to 2 has length 5,
        // becomes (0.6,0.8,0) and ends just under (1.2,1.6,0), since each step truncates. A zero
        // vector with a limit of 0 or more is returned without any division.
        return maxMagnitude < magnitude ? vec / magnitude * maxMagnitude : vec;
    }

    public static FixedVec3 Abs(FixedVec3 v) => new(FixedPoint.Abs(v.X), FixedPoint.Abs(v.Y), FixedPoint.Abs(v.Z));

    /// <summary>The angle in radians; 0 when a vector has no length or lies almost exactly against the other.</summary>
    public static FixedPoint Angle(FixedVec3 a, FixedVec3 b)
    {
        var product = a.Magnitude * b.Magnitude;
        // Truncated roots can push the quotient slightly past 1 for parallel vectors, where the 0
        // that Acos then returns is the right angle.
        return product.Value == 0 ? product : FixedPoint.Acos(Dot(a, b) / product);
    }

    public readonly bool Equals(FixedVec3 other) => this == other;

    public override readonly bool Equals(object? obj) => obj is FixedVec3 other && Equals(other);

    /// <summary>
    /// X and Z weigh the same, so (1,2,3) and (3,2,1) share a hash and Equals tells them apart.
    /// </summary>
    public override readonly int GetHashCode() => X.GetHashCode() + Y.GetHashCode() * 65536 + Z.GetHashCode();
}
