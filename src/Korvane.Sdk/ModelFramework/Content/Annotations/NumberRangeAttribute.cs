/*
 * Holds a whole-number range and a floating-point range, and uses them both to write min and max
 * into a property's schema and to check a value. The extreme values of long and double stand for
 * an absent bound, so each bound can be set alone. Validate returns the first problem it finds, or
 * null.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;
using Korvane.Sdk.Math;
using Newtonsoft.Json.Linq;

/// <summary>Bounds for a number, both included. A bound at its default is none.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NumberRangeAttribute : Attribute, IJsonSchemaPropertyWriter, IContentValidator
{
    public NumberRangeAttribute()
    {
    }

    /// <summary>
    /// Whole-number literals such as 1 and 10 bind to this overload; a literal such as 0.5 in
    /// either place selects the double one.
    /// </summary>
    public NumberRangeAttribute(long minInclusive, long maxInclusive)
    {
        MinInt64 = minInclusive;
        MaxInt64 = maxInclusive;
    }

    public NumberRangeAttribute(double minInclusive, double maxInclusive)
    {
        MinDouble = minInclusive;
        MaxDouble = maxInclusive;
    }

    public long MinInt64 { get; set; } = long.MinValue;

    public long MaxInt64 { get; set; } = long.MaxValue;

    public double MinDouble { get; set; } = double.MinValue;

    public double MaxDouble { get; set; } = double.MaxValue;

    public void WritePropertyDefinition(JObject propertyObject, MemberInfo memberInfo)
    {
        if (MinInt64 != long.MinValue)
            propertyObject["min"] = MinInt64;
        if (MaxInt64 != long.MaxValue)
            propertyObject["max"] = MaxInt64;
        // Both ranges share the keys min and max, so a double bound written here replaces a long
        // one.
        if (MinDouble != double.MinValue)
            propertyObject["min"] = MinDouble;
        if (MaxDouble != double.MaxValue)
            propertyObject["max"] = MaxDouble;
    }

    /// <summary>A fixed-point number counts by its whole part.</summary>
    public string? Validate(object? value)
    {
        if (value == null)
            return "Value is null";
        if (value.GetType().GetJsonType() != "number")
            return "Value must be numeric type";

        // Converted before the range checks, which go through Convert and know nothing of
        // FixedPoint.
        if (value is FixedPoint fixedPoint)
            value = (long)fixedPoint;
        // The long range is checked first and its message wins. With bounds 1 and 10, the value 12
        // gives "Value may not be greater than 10" and the double range is not looked at. A range
        // with neither bound set is skipped.
        return (MinInt64 != long.MinValue || MaxInt64 != long.MaxValue
                ? CheckRange(Convert.ToInt64(value), MinInt64, MaxInt64) : null)
            ?? (MinDouble != double.MinValue || MaxDouble != double.MaxValue
                ? CheckRange(Convert.ToDouble(value), MinDouble, MaxDouble) : null);
    }

    private static string? CheckRange<T>(T value, T min, T max) where T : System.Numerics.INumber<T> =>
        value < min ? $"Value may not be less than {min}"
        : value > max ? $"Value may not be greater than {max}"
        : null;
}
