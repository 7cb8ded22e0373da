namespace Korvane.Sdk.Audio;

using Korvane.Engine;
using Korvane.Sdk.Core;

/// <summary>All sounds by their names.</summary>
public sealed class AudioEventHolder : AssetHolder<AudioEventHolder>, IAudioAssetHolder
{
    private Dictionary<string, AudioEvent>? _byName;

    public List<AudioEvent> Events { get; set; } = [];

    public void Init() => Events = [new AudioEvent()];

    /// <summary>Only knows those that were there when it was first called.</summary>
    public AudioEvent? FindEventByDefinitionId(string definitionId)
    {
        _byName ??= Index.Of(Events, static audioEvent => audioEvent.DefinitionID,
            static name => $"AudioEventDatabase has duplicate event names! Duplicates of {name} are excluded from runtime dictionary.");
        return _byName.GetValueOrDefault(definitionId);
    }

    public void AddNewComponentToEvent(int index, int guidHash) => Events[index].Components.Add(new AudioComponentReference(guidHash));

    internal static class Index
    {
        /// <summary>The first of a key counts, with a warning for each other.</summary>
        public static Dictionary<TKey, T> Of<TKey, T>(List<T> entries, Func<T, TKey> key, Func<TKey, string> warning) where TKey : notnull
        {
            Dictionary<TKey, T> index = [];
            foreach (T entry in entries)
            {
                if (!index.TryAdd(key(entry), entry))
                    World.Current.Log.Warning(warning(key(entry)));
            }

            return index;
        }
    }
}
