using Ashmere.Map.Features;
using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Map;

/// <summary>What designers made for the map.</summary>
public partial class MapAssetHolder : AssetHolder<MapAssetHolder>
{
    /// <summary>Gives the map its sources and the looks of its features.</summary>
    public Action<MapFeatureService> PrepareMap { get; set; } = _ => { };

    /// <summary>The figure of a hero with empty hands, by the hero's id.</summary>
    public Func<string, SceneObject> GetAvatar { get; set; } = id => new SceneObject(id);

    /// <summary>The face of a hero.</summary>
    public Func<string, Sprite?> GetPortrait { get; set; } = _ => null;
}
