/*
 * Tests min first, so 4 held between 5 and 3 gives 5, where FixedPoint.Clamp gives 3.
 */
namespace Korvane.Sdk.Math;

public static class Utils
{
    public static T Clamp<T>(T val, T min, T max) where T : IComparable<T> =>
        val.CompareTo(min) < 0 ? min : val.CompareTo(max) <= 0 ? val : max;
}
