namespace Korvane.Sdk.Math;

public static class StringExtensions
{
    /// <summary>A hash for seeds and ids that are saved: unlike the platform's own, it never changes.</summary>
    public static int GetFnv1aHashCode(this string? str)
    {
        if (string.IsNullOrEmpty(str))
            return 0;

        var hash = (uint)str.Length;
        foreach (var character in str)
            hash = (hash ^ character) * 16777619;
        return (int)hash;
    }
}
