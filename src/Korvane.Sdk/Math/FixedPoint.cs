namespace Korvane.Sdk.Math;

using System.Globalization;

/// <summary>
/// The number of the game's rules: a whole number of 1/65536 steps, so that every machine gets the same bits.
/// Sums and products wrap at 64 bits, and no operator ever throws.
/// </summary>
public struct FixedPoint : IComparable, IComparable<FixedPoint>, IEquatable<FixedPoint>, IFormattable
{
    public const int FractionBits = 16;
    public const int Scale = 1 << FractionBits;

    public static readonly FixedPoint PI = CreateWithInternalValue(205887);
    public static readonly FixedPoint PI2 = CreateWithInternalValue(411774);
    public static readonly FixedPoint Deg2Rad = CreateWithInternalValue(1143);
    public static readonly FixedPoint Rad2Deg = CreateWithInternalValue(3754936);
    public static readonly FixedPoint MaxValue = CreateWithInternalValue(0x7FFFFFFFFFFF0000);
    public static readonly FixedPoint MinValue = CreateWithInternalValue(long.MinValue);

    private const long FractionMask = Scale - 1;
    private const long QuarterTurn = 102943;

    /// <summary>The number times 65536. Public and writable because saves and messages carry exactly this field.</summary>
    public long Value;

    public FixedPoint(FixedPoint other) => Value = other.Value;

    public FixedPoint(long integerValue) => Value = integerValue << FractionBits;

    public FixedPoint(int integerValue) => Value = (long)integerValue << FractionBits;

    /// <summary>Truncates toward zero, stops at the ends of the range and takes NaN for 0.</summary>
    public FixedPoint(double floatingValue) => Value = (long)(floatingValue * Scale);

    /// <summary>Reads digits with "," between thousands and "." before decimals; anything else gives 0.</summary>
    public FixedPoint(string? stringValue) => Value = new FixedPoint(Parse(stringValue)).Value;

    public static FixedPoint CreateWithInternalValue(long internalValue)
    {
        FixedPoint result;
        result.Value = internalValue;
        return result;
    }

    public static implicit operator FixedPoint(long value) => new(value);
    public static implicit operator FixedPoint(double value) => new(value);
    public static explicit operator FixedPoint(string? value) => new(value);
    public static explicit operator int(FixedPoint value) => (int)(value.Value / Scale);
    public static explicit operator long(FixedPoint value) => value.Value / Scale;
    public static explicit operator double(FixedPoint value) => value.Value * (1.0 / Scale);
    public static explicit operator float(FixedPoint value) => (float)(double)value;

    public static FixedPoint operator +(FixedPoint a, FixedPoint b) => CreateWithInternalValue(a.Value + b.Value);
    public static FixedPoint operator -(FixedPoint a, FixedPoint b) => CreateWithInternalValue(a.Value - b.Value);
    public static FixedPoint operator -(FixedPoint a) => CreateWithInternalValue(-a.Value);
    public static FixedPoint operator *(FixedPoint a, FixedPoint b) => CreateWithInternalValue(a.Value * b.Value / Scale);

    /// <summary>Dividing by zero gives zero.</summary>
    public static FixedPoint operator /(FixedPoint a, FixedPoint b)
    {
        var dividend = a.Value << FractionBits;
        return CreateWithInternalValue(b.Value switch
        {
            0 => 0,
            -1 => -dividend, // The processor traps on the smallest number divided by -1.
            _ => dividend / b.Value,
        });
    }

    /// <summary>The remainder has the sign of <paramref name="a"/>; by zero it is <paramref name="a"/> itself.</summary>
    public static FixedPoint operator %(FixedPoint a, FixedPoint b) => b.Value switch
    {
        0 => a,
        -1 => default,
        _ => CreateWithInternalValue(a.Value % b.Value),
    };

    public static bool operator ==(FixedPoint a, FixedPoint b) => a.Value == b.Value;
    public static bool operator !=(FixedPoint a, FixedPoint b) => a.Value != b.Value;
    public static bool operator <(FixedPoint a, FixedPoint b) => a.Value < b.Value;
    public static bool operator >(FixedPoint a, FixedPoint b) => a.Value > b.Value;
    public static bool operator <=(FixedPoint a, FixedPoint b) => a.Value <= b.Value;
    public static bool operator >=(FixedPoint a, FixedPoint b) => a.Value >= b.Value;

    public static FixedPoint Abs(FixedPoint value) => value.Value < 0 ? -value : value;
    public static FixedPoint Min(FixedPoint a, FixedPoint b) => a < b ? a : b;
    public static FixedPoint Max(FixedPoint a, FixedPoint b) => a > b ? a : b;

    /// <summary>When the limits cross, <paramref name="max"/> wins.</summary>
    public static FixedPoint Clamp(FixedPoint a, FixedPoint min, FixedPoint max) => Min(Max(a, min), max);

    public static FixedPoint Floor(FixedPoint value) => CreateWithInternalValue(value.Value & ~FractionMask);

    /// <summary>Halves go up, also below zero.</summary>
    public static FixedPoint Round(FixedPoint value) => CreateWithInternalValue((value.Value + Scale / 2) & ~FractionMask);

    public static FixedPoint Ceiling(FixedPoint value) => CreateWithInternalValue((value.Value + FractionMask) & ~FractionMask);

    /// <summary>The root of a negative number is 0.</summary>
    public static FixedPoint Sqrt(FixedPoint value) => new(double.Sqrt((double)value));

    public static FixedPoint Sin(FixedPoint radians)
    {
        const long fullTurn = 411774;
        if (radians.Value is < 0 or >= fullTurn)
            radians.Value %= fullTurn;
        return new FixedPoint(PortableMath.Sin((double)radians));
    }

    public static FixedPoint Cos(FixedPoint radians) => Sin(CreateWithInternalValue(radians.Value + QuarterTurn));

    /// <summary>Outside -1 to 1 the result is 0.</summary>
    public static FixedPoint Asin(FixedPoint d) => new(PortableMath.Asin((double)d));

    /// <summary>Outside -1 to 1 the result is 0.</summary>
    public static FixedPoint Acos(FixedPoint d) => new(PortableMath.Acos((double)d));

    public readonly bool Equals(FixedPoint other) => Value == other.Value;

    public override readonly bool Equals(object? other) => other is FixedPoint fixedPoint && Equals(fixedPoint);

    public override readonly int GetHashCode() => (int)Value ^ (int)(Value >> 32);

    public readonly int CompareTo(FixedPoint other) => Value.CompareTo(other.Value);

    public readonly int CompareTo(object? obj) =>
        obj is FixedPoint other ? CompareTo(other) : throw new ArgumentException("Object is not a FixedPoint");

    public override readonly string ToString() => ToString("0.000");

    public readonly string ToString(string? format) => ToString(format, null);

    public readonly string ToString(string? format, IFormatProvider? formatProvider) =>
        ((double)this).ToString(format, formatProvider);

    private static double Parse(string? text)
    {
        const NumberStyles style = NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite
            | NumberStyles.AllowLeadingSign | NumberStyles.AllowTrailingSign
            | NumberStyles.AllowThousands | NumberStyles.AllowDecimalPoint;

        // The platform also reads the word "Infinity", which is no number here.
        return double.TryParse(text, style, CultureInfo.InvariantCulture, out var number)
            && text.AsSpan().ContainsAnyInRange('0', '9') ? number : 0;
    }
}
