namespace Korvane.Engine;

using System.Numerics;

/// <summary>The radii of a shape's corners.</summary>
public readonly record struct Corners(float UpperLeft, float UpperRight, float LowerRight, float LowerLeft)
{
    /// <summary>The waystone: a round top on a nearly square foot.</summary>
    public Corners(float top, float foot) : this(top, top, foot, foot)
    {
    }

    public static implicit operator Corners(float all) => new(all, all);

    /// <summary>Corners that would overlap shrink together, so a large radius gives a half circle.</summary>
    internal Vector4 Fit(Vector2 size)
    {
        float share = 1;
        Limit(size.X, UpperLeft + UpperRight);
        Limit(size.X, LowerLeft + LowerRight);
        Limit(size.Y, UpperLeft + LowerLeft);
        Limit(size.Y, UpperRight + LowerRight);
        return new Vector4(UpperLeft, UpperRight, LowerRight, LowerLeft) * share;

        void Limit(float side, float radii) => share = radii * share > side ? side / radii : share;
    }
}
