namespace Korvane.Sdk.Math;

/// <summary>A position, direction or speed in the plane, with the same bits on every machine.</summary>
public struct FixedVec2 : IEquatable<FixedVec2>
{
    public FixedPoint X;
    public FixedPoint Y;

    public FixedVec2(FixedVec2 other) => this = other;

    public FixedVec2(FixedPoint x, FixedPoint y)
    {
        X = x;
        Y = y;
    }

    public readonly FixedPoint Magnitude => FixedPoint.Sqrt(SqrMagnitude);

    public readonly FixedPoint SqrMagnitude => Dot(this, this);

    public static bool operator ==(FixedVec2 a, FixedVec2 b) => a.X == b.X && a.Y == b.Y;
    public static bool operator !=(FixedVec2 a, FixedVec2 b) => !(a == b);
    public static FixedVec2 operator +(FixedVec2 a, FixedVec2 b) => new(a.X + b.X, a.Y + b.Y);
    public static FixedVec2 operator -(FixedVec2 a, FixedVec2 b) => new(a.X - b.X, a.Y - b.Y);
    public static FixedVec2 operator -(FixedVec2 a) => new(-a.X, -a.Y);
    public static FixedVec2 operator *(FixedVec2 vector, FixedPoint scalar) => new(vector.X * scalar, vector.Y * scalar);
    public static FixedVec2 operator *(FixedPoint scalar, FixedVec2 vector) => vector * scalar;
    public static FixedPoint operator *(FixedVec2 a, FixedVec2 b) => Dot(a, b);

    /// <summary>Dividing by zero gives the zero vector.</summary>
    public static FixedVec2 operator /(FixedVec2 vector, FixedPoint scalar) => new(vector.X / scalar, vector.Y / scalar);

    public static FixedPoint Dot(FixedVec2 a, FixedVec2 b) => a.X * b.X + a.Y * b.Y;

    public static FixedPoint Distance(FixedVec2 a, FixedVec2 b) => (b - a).Magnitude;

    /// <summary>The zero vector stays zero.</summary>
    public static FixedVec2 Normalize(FixedVec2 v) => v / v.Magnitude;

    public static FixedVec2 Abs(FixedVec2 v) => new(FixedPoint.Abs(v.X), FixedPoint.Abs(v.Y));

    /// <summary>The angle in radians; 0 when a vector has no length or lies almost exactly against the other.</summary>
    public static FixedPoint Angle(FixedVec2 a, FixedVec2 b)
    {
        var product = a.Magnitude * b.Magnitude;
        return product.Value == 0 ? product : FixedPoint.Acos(Dot(a, b) / product);
    }

    /// <summary><paramref name="v"/> turned a quarter turn clockwise.</summary>
    public static FixedVec2 Cross(FixedVec2 v) => new(v.Y, -v.X);

    public static FixedPoint Cross(FixedVec2 a, FixedVec2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary><paramref name="alpha"/> may lie outside 0 to 1.</summary>
    public static FixedVec2 Lerp(FixedVec2 a, FixedVec2 b, FixedPoint alpha) => a * (1 - alpha) + b * alpha;

    public readonly bool Equals(FixedVec2 other) => this == other;

    public override readonly bool Equals(object? obj) => obj is FixedVec2 other && Equals(other);

    public override readonly int GetHashCode() => X.GetHashCode() + Y.GetHashCode() * 65536;

    public override readonly string ToString() => $"[X:{(double)X:0.000} Y:{(double)Y:0.000}]";
}
