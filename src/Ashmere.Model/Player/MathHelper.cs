/*
 * Adds whole numbers without overflow and writes them as Roman numerals from a fixed table.
 */
namespace Ashmere.Model;

using System.Text;

public static class MathHelper
{
    /// <summary>
    /// Has to stay in falling order, pairs such as IX included: with 5 ahead of 9, the number 9
    /// would come out as VIV.
    /// </summary>
    private static readonly (int Value, string Numeral)[] s_romanNumerals =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"),
        (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>A sum that stops at the smallest and the largest number.</summary>
    public static int SafeSum(int a, int b) => (int)Math.Clamp((long)a + b, int.MinValue, int.MaxValue);

    /// <summary>Empty for 0 and below.</summary>
    public static string ToRomanNotation(int number)
    {
        var text = new StringBuilder();
        // Takes off the largest value that fits until it no longer does, then moves on: 1994 gives
        // M, CM, XC and IV.
        foreach (var (value, numeral) in s_romanNumerals)
            for (; number >= value; number -= value)
                text.Append(numeral);
        return text.ToString();
    }
}
