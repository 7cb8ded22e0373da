namespace Ashmere.Model.Content;

using System.Collections.ObjectModel;
using System.Diagnostics.CodeAnalysis;

/// <summary>
/// The texts that come with the game data, as a root of their own. Used on the main thread only. Screens take their
/// texts from the language files instead.
/// </summary>
public sealed class LocalizationData : IGedRoot
{
    private Dictionary<string, IGedItem>? _index;

    [AllowNull]
    public static LocalizationData Instance { get; set; } = null!;

    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    public string CreatedByUserName { get; set; } = null!;

    public string CreatedByMachineName { get; set; } = null!;

    public long TimestampUtc { get; set; }

    public List<Localization>? Localization { get; set; }

    /// <summary>A root on which lookups work and find nothing.</summary>
    public static LocalizationData CreateEmpty() => new() { Localization = [] };

    /// <summary>The row with that id; throws when there is none.</summary>
    public T Get<T>(string id) where T : class => Get<T>(id, true)!;

    /// <summary>The row with that id, or null.</summary>
    public T? Find<T>(string id) where T : class => Get<T>(id, false);

    /// <summary>The first call indexes the texts; later additions to the list are not found.</summary>
    public T? Get<T>(string id, bool throwExceptionIfNotFound) where T : class
    {
        if (typeof(T) != typeof(Localization))
            throw NotSupported<T>();
        _index ??= ToDictionary(Localization ?? throw NotSupported<T>());
        if (_index.TryGetValue(id, out var row))
            return (T)row;
        return throwExceptionIfNotFound ? throw Ged.RowNotFound<T>(id, Id) : null;
    }

    /// <summary>The texts that satisfy the predicate; without one the list itself, not a copy.</summary>
    public List<T> Where<T>(Predicate<T>? predicate) where T : class
    {
        if (Localization is not List<T> rows)
            throw NotSupported<T>();
        return predicate == null ? rows : rows.FindAll(predicate);
    }

    public ReadOnlyCollection<T> All<T>() where T : class => Where<T>(null).AsReadOnly();

    public static Dictionary<string, IGedItem> ToDictionary(System.Collections.IEnumerable list) =>
        Ged.ToDictionary(list);

    private TypeArgumentException NotSupported<T>() => new(typeof(T), $"Not supported by {Id}");
}
