using System.Reflection;
using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>
/// All icons: solid shapes on a grid of 24 units with a margin of 2, round-capped lines of 2.4 to 3.4, and inner detail
/// as a gap of at least 1.5, never as a thin outline. A new one is a field in the file of its topic.
/// </summary>
public static partial class Icons
{
    private static readonly Lazy<Dictionary<string, VectorIcon>> s_byName = new(() =>
        typeof(Icons).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Select(f => f.GetValue(null)).OfType<VectorIcon>().ToDictionary(i => i.Name));

    public static IReadOnlyCollection<VectorIcon> All => s_byName.Value.Values;

    /// <summary>For data that names its icon; null when there is none of that name.</summary>
    public static VectorIcon? Find(string name) => s_byName.Value.GetValueOrDefault(name);
}
