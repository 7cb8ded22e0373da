namespace Ashmere.Map;

using Ashmere.Map.Features;

/// <summary>Says which building an object of the map is.</summary>
public sealed class MapStructure : SceneComponent
{
    [NotCopied]
    public MapFeature? Feature { get; set; }
}
