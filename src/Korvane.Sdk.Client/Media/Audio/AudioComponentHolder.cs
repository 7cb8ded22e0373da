namespace Korvane.Sdk.Audio;

using Korvane.Sdk.Core;

/// <summary>All playable sounds that the events refer to.</summary>
public sealed class AudioComponentHolder : AssetHolder<AudioComponentHolder>, IAudioAssetHolder
{
    private Dictionary<int, AudioComponent>? _byHash;

    public List<AudioComponent> Components { get; set; } = [];

    public void Init() => Components = [new AudioComponent()];

    /// <summary>Only knows those that were there when it was first called.</summary>
    public AudioComponent? FindComponentByGuidHash(int guidHash)
    {
        _byHash ??= DefinitionIndex.Of(Components, static component => component.GuidHash,
            static hash => $"AudioComponentDatabase has duplicate GUIDs. Duplicates of {hash} are excluded from runtime dictionary.");
        return _byHash.GetValueOrDefault(guidHash);
    }

    public AudioComponent? FindComponentByDefinitionId(string definitionId) => Components.Find(component => component.DefinitionID == definitionId);

    /// <summary>Any but the last.</summary>
    public AudioComponent GetRandomComponent() => Components[Random.Shared.Next(int.Max(Components.Count - 1, 1))];
}
