namespace Korvane.Sdk.Audio;

using Korvane.Engine;

internal static class DefinitionIndex
{
    /// <summary>The first of a key counts, with a warning for each other.</summary>
    public static Dictionary<TKey, T> Of<TKey, T>(List<T> entries, Func<T, TKey> key, Func<TKey, string> warning) where TKey : notnull
    {
        Dictionary<TKey, T> index = [];
        foreach (var entry in entries)
        {
            if (!index.TryAdd(key(entry), entry))
                World.Current.Log.Warning(warning(key(entry)));
        }

        return index;
    }
}
