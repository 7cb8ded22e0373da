namespace Ashmere.Model.Content;

using Korvane.Sdk.Math;

/// <summary>
/// Shapes a linear input into a curve: an array of values spread evenly over an input range, with straight lines
/// between them.
/// </summary>
public static class TableInterpolator
{
    /// <summary>A bell: 0 at both ends, 1 in the middle.</summary>
    public static readonly FixedPoint[] gaussian = Curve(
        0, 0.007822f, 0.01286f, 0.020581f, 0.032067f, 0.048637f, 0.071812f, 0.10322f, 0.14443f, 0.196733f, 0.260872f,
        0.336749f, 0.423169f, 0.517666f, 0.616473f, 0.714672f, 0.806545f, 0.886091f, 0.94767f, 0.986653f, 1, 0.986653f,
        0.94767f, 0.886091f, 0.806545f, 0.714672f, 0.616473f, 0.517666f, 0.423169f, 0.336749f, 0.260872f, 0.196733f,
        0.14443f, 0.10322f, 0.071812f, 0.048637f, 0.032067f, 0.020581f, 0.01286f, 0.007822f, 0);

    /// <summary>An S from 0 to 1.</summary>
    public static readonly FixedPoint[] easeInOut = Curve(
        0, 0.00092f, 0.001585f, 0.002661f, 0.004359f, 0.006966f, 0.010864f, 0.016538f, 0.024579f, 0.035672f, 0.050571f,
        0.070051f, 0.094849f, 0.125579f, 0.162654f, 0.206202f, 0.255996f, 0.311429f, 0.371505f, 0.434891f, 0.5f,
        0.565109f, 0.628495f, 0.688571f, 0.744004f, 0.793798f, 0.837346f, 0.874421f, 0.905151f, 0.929949f, 0.949429f,
        0.964328f, 0.975421f, 0.983462f, 0.989136f, 0.993034f, 0.995641f, 0.997339f, 0.998415f, 0.99908f, 1);

    /// <summary>An S from -1 to 1 that is steep at both ends.</summary>
    public static readonly FixedPoint[] hyperbolic = Curve(
        -1, -0.895317f, -0.792429f, -0.693037f, -0.598669f, -0.510606f, -0.429835f, -0.357023f, -0.29251f, -0.23633f,
        -0.188245f, -0.147794f, -0.114348f, -0.087169f, -0.06546f, -0.048418f, -0.035268f, -0.025297f, -0.017864f,
        -0.012419f, 0, 0.012419f, 0.017864f, 0.025297f, 0.035268f, 0.048418f, 0.06546f, 0.087169f, 0.114348f, 0.147794f,
        0.188245f, 0.23633f, 0.29251f, 0.357023f, 0.429835f, 0.510606f, 0.598669f, 0.693037f, 0.792429f, 0.895317f, 1);

    /// <summary>A parabola from 0 over 1 back to 0.</summary>
    public static readonly FixedPoint[] ballistic = Curve(
        0, 0.36f, 0.64f, 0.84f, 0.96f, 1, 0.96f, 0.84f, 0.64f, 0.36f, 0);

    /// <summary>1 - (1 - t)²</summary>
    public static readonly FixedPoint[] saturate = Curve(
        0, 0.19f, 0.36f, 0.51f, 0.64f, 0.75f, 0.84f, 0.91f, 0.96f, 0.99f, 1);

    /// <summary>1 - (1 - t)³</summary>
    public static readonly FixedPoint[] saturate3 = Curve(
        0, 0.271f, 0.488f, 0.657f, 0.784f, 0.875f, 0.936f, 0.973f, 0.992f, 0.999f, 1);

    /// <summary>(t + t²) / 2</summary>
    public static readonly FixedPoint[] exponentialLinear = Curve(
        0, 0.055f, 0.12f, 0.195f, 0.28f, 0.375f, 0.48f, 0.595f, 0.72f, 0.855f, 1);

    /// <summary>t²</summary>
    public static readonly FixedPoint[] exponential2 = Curve(
        0, 0.01f, 0.04f, 0.09f, 0.16f, 0.25f, 0.36f, 0.49f, 0.64f, 0.81f, 1);

    /// <summary>t⁴</summary>
    public static readonly FixedPoint[] exponential4 = Curve(
        0, 0.0001f, 0.0016f, 0.0081f, 0.0256f, 0.0625f, 0.1296f, 0.2401f, 0.4096f, 0.6561f, 1);

    /// <summary>t⁶</summary>
    public static readonly FixedPoint[] exponential6 = Curve(
        0, 1e-06f, 6.4e-05f, 0.000729f, 0.004096f, 0.015625f, 0.046656f, 0.117649f, 0.262144f, 0.531441f, 1);

    /// <summary>t⁸</summary>
    public static readonly FixedPoint[] exponential8 = Curve(
        0, 1e-08f, 2.56e-06f, 6.561e-05f, 0.00065536f, 0.00390625f, 0.01679616f, 0.05764801f, 0.16777216f, 0.43046722f,
        1);

    public static readonly FixedPoint[] fadeIn = Curve(0, 1);

    public static readonly FixedPoint[] fadeOut = Curve(1, 0);

    /// <summary>The curve's value at x, where the curve spans min to max; its end values outside.</summary>
    public static FixedPoint InterpolateLinear(FixedPoint[] table, FixedPoint x, FixedPoint min, FixedPoint max)
    {
        var last = table.Length - 1;
        if (last == 0 || x <= min)
            return table[0];
        if (x >= max)
            return table[last];
        var step = (max - min) / last;
        if (step <= 0)
            return table[0];
        var position = FixedPoint.Min((x - min) / step, last);
        var low = FixedPoint.Floor(position);
        var fraction = position - low;
        return (1 - fraction) * table[(int)low] + fraction * table[(int)FixedPoint.Ceiling(position)];
    }

    /// <summary>The same curve read from its last value to its first.</summary>
    public static FixedPoint InterpolateLinearReverse(FixedPoint[] table, FixedPoint x, FixedPoint min, FixedPoint max)
    {
        var last = table.Length - 1;
        if (last == 0)
            return table[0];
        if (x <= min)
            return table[last];
        if (x >= max)
            return table[0];
        var step = (max - min) / last;
        if (step <= 0)
            return table[last];
        // A step rounded down makes the quotient overshoot near max.
        var position = FixedPoint.Max(last - (x - min) / step, 0);
        var high = FixedPoint.Ceiling(position);
        var fraction = high - position;
        return (1 - fraction) * table[(int)high] + fraction * table[(int)FixedPoint.Floor(position)];
    }

    /// <summary>
    /// Where, from 0 to 1, the curve first reaches the value; <see cref="FixedPoint.MinValue"/> when it never does.
    /// </summary>
    public static FixedPoint InverseLookup(FixedPoint[] table, FixedPoint searchValue)
    {
        for (var i = 0; i < table.Length - 1; i++)
        {
            var from = table[i];
            var to = table[i + 1];
            if (searchValue < FixedPoint.Min(from, to) || searchValue > FixedPoint.Max(from, to))
                continue;
            var width = (FixedPoint)1 / (table.Length - 1);
            return from == searchValue ? width * i : width * (i + (searchValue - from) / (to - from));
        }
        return FixedPoint.MinValue;
    }

    /// <summary>The curve's value at x, continued beyond its ends in the direction of its outermost lines.</summary>
    public static FixedPoint ExtrapolateLinear(FixedPoint[] table, FixedPoint x, FixedPoint min, FixedPoint max)
    {
        var last = table.Length - 1;
        if (last == 0)
            return table[0];
        if (min <= x && x <= max)
            return InterpolateLinear(table, x, min, max);
        var step = (max - min) / last;
        if (step <= 0)
            return table[0];
        return x < min
            ? (x - min) * (table[1] - table[0]) / step + table[0]
            : (x - max) * (table[last] - table[last - 1]) / step + table[last];
    }

    public static float InterpolateLinearf(FixedPoint[] table, float x, float min, float max) =>
        (float)InterpolateLinear(table, x, min, max);

    public static float InterpolateLinearReversef(FixedPoint[] table, float x, float min, float max) =>
        (float)InterpolateLinearReverse(table, x, min, max);

    public static float InverseLookupf(FixedPoint[] table, float searchValue) =>
        (float)InverseLookup(table, searchValue);

    public static float ExtrapolateLinearf(FixedPoint[] table, float x, float min, float max) =>
        (float)ExtrapolateLinear(table, x, min, max);

    private static FixedPoint[] Curve(params float[] values) => Array.ConvertAll(values, value => (FixedPoint)value);
}
