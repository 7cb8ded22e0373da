namespace Korvane.Sdk.Math;

/// <summary>
/// Sine and its kin for the game's rules. The machine's own functions differ in the last bits from one platform
/// to the next; these use only operations that every machine rounds alike.
/// </summary>
public static class PortableMath
{
    // A quarter turn in three parts. The first has room for exact products with whole numbers up to 2^20.
    private const double QuarterTurnHigh = 1.5707963267341256;
    private const double QuarterTurnMiddle = 6.077100506303966e-11;
    private const double QuarterTurnLow = 2.0222662487959506e-21;

    public static double Sin(double radians) => SinOfQuarters(radians, 0);

    public static double Cos(double radians) => SinOfQuarters(radians, 1);

    /// <summary>NaN outside -1 to 1.</summary>
    public static double Asin(double value)
    {
        if (double.Abs(value) <= 0.5)
            return AsinNearZero(value);

        // Towards the ends the series crawls, so take the angle from the other side.
        var rest = double.Pi / 2 - 2 * AsinNearZero(double.Sqrt((1 - double.Abs(value)) / 2));
        return value < 0 ? -rest : rest;
    }

    /// <summary>NaN outside -1 to 1.</summary>
    public static double Acos(double value) => value switch
    {
        > 0.5 => 2 * AsinNearZero(double.Sqrt((1 - value) / 2)),
        < -0.5 => double.Pi - 2 * AsinNearZero(double.Sqrt((1 + value) / 2)),
        _ => double.Pi / 2 - AsinNearZero(value),
    };

    /// <summary>The direction of a point seen from the origin, from -π to π; 0 at the origin itself.</summary>
    public static double Atan2(double y, double x)
    {
        var (width, height) = (double.Abs(x), double.Abs(y));
        var distance = double.Sqrt(width * width + height * height);
        if (distance == 0)
            return 0;

        // The arc sine is exact only for the smaller side.
        var angle = height <= width
            ? Asin(height / distance) : double.Pi / 2 - Asin(width / distance);
        angle = x < 0 ? double.Pi - angle : angle;
        return y < 0 ? -angle : angle;
    }

    private static double SinOfQuarters(double radians, long quarters)
    {
        var turns = double.Round(radians * (2 / double.Pi));
        var rest = radians - turns * QuarterTurnHigh - turns * QuarterTurnMiddle - turns * QuarterTurnLow;
        return ((quarters + (long)turns) & 3) switch
        {
            0 => SinNearZero(rest),
            1 => CosNearZero(rest),
            2 => -SinNearZero(rest),
            _ => -CosNearZero(rest),
        };
    }

    // The power series, exact to the last bit or two within an eighth of a turn.
    private static double SinNearZero(double x)
    {
        var s = x * x;
        return x + x * s * (-1.0 / 6 + s * (1.0 / 120 + s * (-1.0 / 5040 + s * (1.0 / 362880
            + s * (-1.0 / 39916800 + s * (1.0 / 6227020800 + s * (-1.0 / 1307674368000)))))));
    }

    private static double CosNearZero(double x)
    {
        var s = x * x;
        return 1 - s / 2 + s * s * (1.0 / 24 + s * (-1.0 / 720 + s * (1.0 / 40320 + s * (-1.0 / 3628800
            + s * (1.0 / 479001600 + s * (-1.0 / 87178291200 + s * (1.0 / 20922789888000)))))));
    }

    // The power series converges slowly here; this polynomial comes as close to 0.5 with half of the terms.
    private static double AsinNearZero(double x)
    {
        var s = x * x;
        return x + x * s * (0.1666666666666665 + s * (0.07500000000020764 + s * (0.044642857103423646
            + s * (0.03038194736709848 + s * (0.02237204763174451 + s * (0.017355259955786323
            + s * (0.013929652902326633 + s * (0.011875494382636922 + s * (0.0078029494773533175
            + s * (0.01603551434914882 + s * (-0.010749050339697808 + s * 0.028169218060881414)))))))))));
    }
}
