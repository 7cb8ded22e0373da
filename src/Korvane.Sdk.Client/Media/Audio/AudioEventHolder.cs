namespace Korvane.Sdk.Audio;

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
        _byName ??= DefinitionIndex.Of(Events, static audioEvent => audioEvent.DefinitionID,
            static name => $"AudioEventDatabase has duplicate event names! Duplicates of {name} are excluded from runtime dictionary.");
        return _byName.GetValueOrDefault(definitionId);
    }

    public void AddNewComponentToEvent(int index, int guidHash) => Events[index].Components.Add(new AudioComponentReference(guidHash));
}
