using Ashmere.Map.Features;
using Korvane.Engine;

namespace Ashmere.Map;

/// <summary>Says which building an object of the map is.</summary>
public sealed class MapStructure : SceneComponent
{
    [NotCopied]
    public MapFeature? Feature { get; set; }
}
