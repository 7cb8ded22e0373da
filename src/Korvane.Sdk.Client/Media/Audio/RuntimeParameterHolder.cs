/*
 * Looks up RuntimeParameters by name through a dictionary that the first lookup builds from the
 * list.
 */
namespace Korvane.Sdk.Audio;

using Korvane.Sdk.Core;

public sealed class RuntimeParameterHolder : AssetHolder<RuntimeParameterHolder>, IAudioAssetHolder
{
    /// <summary>
    /// Null until the first lookup. Init and a new Parameters list don't reset it, so fill the list
    /// before that.
    /// </summary>
    private Dictionary<string, RuntimeParameter>? _byName;

    public List<RuntimeParameter> Parameters { get; set; } = [];

    public void Init() => Parameters = [new RuntimeParameter()];

    /// <summary>Only knows those that were there when it was first called.</summary>
    public RuntimeParameter? FindParameterByDefinitionId(string definitionId)
    {
        _byName ??= DefinitionIndex.Of(Parameters, static parameter => parameter.DefinitionID,
            static name => $"RuntimeParameterHolder has duplicate parameter names! Duplicates of {name} are excluded from runtime dictionary.");
        return _byName.GetValueOrDefault(definitionId);
    }
}
