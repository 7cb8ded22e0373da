namespace Ashmere.UX;

using Korvane.Sdk.Core;

/// <summary>What players make their portraits from, besides the faces of heroes. The first entries are the defaults.</summary>
public sealed class PortraitAssetHolder : AssetHolder<PortraitAssetHolder>
{
    public SceneObject? PortraitTemplate { get; set; }
    public List<PortraitBackground> PortraitBackgrounds { get; set; } = [];
    public List<PortraitColor> PortraitColors { get; set; } = [];

    public Sprite? GetBackground(string? id) => PortraitBackgrounds.Find(background => background.Id == id)?.Icon;

    public Color GetColor(string? id) => PortraitColors.Find(color => color.Id == id)?.Color ?? Color.White;
}

public sealed record PortraitBackground(string Id, Sprite? Icon);

public sealed record PortraitColor(string Id, Color Color);
