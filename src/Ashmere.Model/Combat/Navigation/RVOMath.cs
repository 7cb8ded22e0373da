namespace Ashmere.RVO;

using Korvane.Sdk.Math;

/// <summary>The plane geometry behind the avoidance of collisions.</summary>
public static class RVOMath
{
    /// <summary>What counts as parallel or as standing on a line: the smallest step is coarser than any tolerance, so nothing else does.</summary>
    public static readonly FixedPoint RVO_EPSILON = new((double)0.00001f);

    public static FixedPoint sqr(FixedPoint scalar) => scalar * scalar;

    public static FixedPoint absSq(FixedVec2 vector) => vector.SqrMagnitude;

    public static FixedPoint abs(FixedVec2 vector) => vector.Magnitude;

    public static FixedPoint fabs(FixedPoint scalar) => FixedPoint.Abs(scalar);

    public static FixedPoint sqrt(FixedPoint scalar) => FixedPoint.Sqrt(scalar);

    public static FixedPoint det(FixedVec2 a, FixedVec2 b) => FixedVec2.Cross(a, b);

    /// <summary>Positive when <paramref name="c"/> lies to the left of the line from <paramref name="a"/> to <paramref name="b"/>.</summary>
    public static FixedPoint leftOf(FixedVec2 a, FixedVec2 b, FixedVec2 c) => det(a - c, b - a);

    /// <summary>A vector too short to have a length stays as it is.</summary>
    public static FixedVec2 normalize(FixedVec2 vector)
    {
        var length = abs(vector);
        return length == 0 ? vector : vector / length;
    }

    /// <summary>The squared distance from <paramref name="c"/> to the way between <paramref name="a"/> and <paramref name="b"/>.</summary>
    public static FixedPoint distSqPointLineSegment(FixedVec2 a, FixedVec2 b, FixedVec2 c)
    {
        var lengthSq = absSq(b - a);
        if (lengthSq == 0)
            return absSq(c - a);

        var r = (c - a) * (b - a) / lengthSq;
        if (r < 0)
            return absSq(c - a);

        return r > 1 ? absSq(c - b) : absSq(c - (a + r * (b - a)));
    }
}
