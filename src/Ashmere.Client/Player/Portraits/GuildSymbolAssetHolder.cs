namespace Ashmere.UX;

using Korvane.Sdk.Core;

/// <summary>What guilds choose their emblems from. They keep the ids, so an id never changes its meaning.</summary>
public sealed class GuildSymbolAssetHolder : AssetHolder<GuildSymbolAssetHolder>
{
    public Sprite? ColorPickerSprite { get; set; }

    /// <summary>Copied wherever an emblem shows.</summary>
    public GuildSymbol? Template { get; set; }

    public List<SymbolIcon> SymbolIcons1 { get; set; } = [];
    public List<SymbolIcon> SymbolIcons2 { get; set; } = [];
    public List<SymbolColor> SymbolColors1 { get; set; } = [];
    public List<SymbolColor> SymbolColors2 { get; set; } = [];

    public Sprite? GetIcon1(int id) => SymbolIcons1.Find(icon => icon.Id == id)?.Icon;
    public Sprite? GetIcon2(int id) => SymbolIcons2.Find(icon => icon.Id == id)?.Icon;

    /// <summary>White for an id that nobody knows, as with the second layer.</summary>
    public Color GetColor1(int id) => SymbolColors1.Find(color => color.Id == id)?.Color ?? Color.White;

    public Color GetColor2(int id) => SymbolColors2.Find(color => color.Id == id)?.Color ?? Color.White;

    public sealed record SymbolIcon(int Id, Sprite Icon);

    public sealed record SymbolColor(int Id, Color Color);
}
