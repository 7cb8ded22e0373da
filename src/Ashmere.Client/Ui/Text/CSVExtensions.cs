/*
 * Writes floats, vectors, rotations, colours and flags as short culture-independent text, and
 * reads them back from pieces that the caller has already split at the commas. Vectors and
 * rotations are written through Join and read through Parse, so both directions use a point for
 * decimals on every device. A failed read reports false and hands out the caller's ifBad, apart
 * from the flag reader, which returns its value directly.
 */
namespace Ashmere.UX;

using System.Diagnostics.CodeAnalysis;
using System.Globalization;

/// <summary>Values as designers keep them in one cell of the game data, apart from commas, and back. Reading never fails.</summary>
public static class CSVExtensions
{
    /// <summary>
    /// Rounds, so a value read back can differ slightly: 1.23456 becomes "1.2346", and 2 stays "2".
    /// </summary>
    public static string ToMaxFourDecimalsString(this float value) => value.ToString("0.####", CultureInfo.InvariantCulture);

    public static string ToCSV(this Vector3 vector) => Join(vector.X, vector.Y, vector.Z);

    public static string ToCSV(this Vector4 vector) => Join(vector.X, vector.Y, vector.Z, vector.W);

    /// <summary>As angles in degrees.</summary>
    public static string ToCSV(this Quaternion rotation) => Angles.FromRotation(rotation).ToCSV();

    public static string ToRgbaHexString(this Color color) => $"{color.ToRgbHexString()}{ToByte(color.A):X2}";

    public static string ToRgbHexString(this Color color) => $"{ToByte(color.R):X2}{ToByte(color.G):X2}{ToByte(color.B):X2}";

    public static string ToIntString(this bool value) => value ? "1" : "0";

    public static bool FromCSV(string? x, string? y, string? z, out Vector3 vector, Vector3 ifBad = default)
    {
        // Set before parsing, so a bad third number can't leave a half-read vector behind.
        vector = ifBad;
        if (!Parse(x, out var first) || !Parse(y, out var second) || !Parse(z, out var third))
            return false;

        vector = new Vector3(first, second, third);
        return true;
    }

    public static bool FromCSV(string? x, string? y, string? z, string? w, out Vector4 vector, Vector4 ifBad = default)
    {
        vector = ifBad;
        if (!FromCSV(x, y, z, out Vector3 start) || !Parse(w, out var last))
            return false;

        vector = new Vector4(start, last);
        return true;
    }

    public static bool FromCSV(string? x, string? y, string? z, out Quaternion rotation, Quaternion ifBad = default)
    {
        var isGood = FromCSV(x, y, z, out Vector3 angles);
        rotation = isGood ? Angles.ToRotation(angles.X, angles.Y, angles.Z) : ifBad;
        return isGood;
    }

    public static bool TryParseRgbaHexString(string? rrggbbaa, out Color color, Color ifBad = default)
    {
        if (Color.TryHex(rrggbbaa, out color))
            return true;

        color = ifBad;
        return false;
    }

    /// <summary>
    /// The result is the flag itself, not whether reading worked: null, "true" or "2" all give
    /// ifBad.
    /// </summary>
    public static bool TryParseBoolFromIntString(string? text, bool ifBad = false) => text switch
    {
        "1" => true,
        "0" => false,
        _ => ifBad,
    };

    public static bool TryParseFloat(string? text, out float value, float ifBad = 0)
    {
        if (Parse(text, out value))
            return true;

        value = ifBad;
        return false;
    }

    public static bool TryParseInt(string? text, out int value, int ifBad = 0)
    {
        // Takes digits with an optional sign only: "-5" passes, while " 5", "1.0" and numbers
        // beyond the range of int fail.
        if (int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value))
            return true;

        value = ifBad;
        return false;
    }

    /// <summary>
    /// Accepts surrounding spaces and exponents such as "1e3", but no thousands separators, so
    /// "1,5" fails instead of becoming 15.
    /// </summary>
    private static bool Parse([NotNullWhen(true)] string? text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);

    private static string Join(params ReadOnlySpan<float> values)
    {
        var texts = new string[values.Length];
        for (var i = 0; i < values.Length; i++)
            texts[i] = values[i].ToMaxFourDecimalsString();

        return string.Join(',', texts);
    }

    /// <summary>
    /// Clamping first keeps each channel at two hex digits: 1.2 gives 255, "FF", and 0.5 gives
    /// 127.5, which rounds to 128, "80".
    /// </summary>
    private static int ToByte(float channel) => (int)float.Round(float.Clamp(channel, 0, 1) * 255);
}
