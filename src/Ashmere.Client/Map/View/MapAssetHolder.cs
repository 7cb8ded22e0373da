namespace Ashmere.Map;

using Korvane.Sdk.Core;

/// <summary>What designers made for the map.</summary>
public partial class MapAssetHolder : AssetHolder<MapAssetHolder>
{
    /// <summary>The map view with its styles and decorators, from which the one map view is made.</summary>
    public SceneObject? MapView { get; set; }

    /// <summary>What grows in parks and forests, planted in turn.</summary>
    public SceneObject[] Trees { get; set; } = [];

    /// <summary>How fingers are read, and how far popups keep from the edges.</summary>
    public UXConfig UXConfig { get; set; } = new();

    /// <summary>The figure of a hero with empty hands, by the hero's id.</summary>
    public Func<string, SceneObject> GetAvatar { get; set; } = id => new SceneObject(id);

    /// <summary>A point that those who were rescued follow.</summary>
    public SceneObject RescueeTarget { get; set; } = new("RescueeTarget");

    /// <summary>The light of whoever roams without walking: as long as he may move, and while he may only stay.</summary>
    public Color FreeRoamAvatarFXMovementColor { get; set; }

    public Color FreeRoamAvatarFXGraceTimeColor { get; set; }
    public Color FreeRoamAvatarProgressMovementColor { get; set; }
    public Color FreeRoamAvatarProgressGraceTimeColor { get; set; }
}
