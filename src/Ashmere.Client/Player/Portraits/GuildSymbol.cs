namespace Ashmere.UX;

/// <summary>The emblem of a guild: two layers, and its tag.</summary>
public sealed class GuildSymbol : SceneComponent
{
    public UiImage Symbol1 { get; set; } = null!;
    public UiImage Symbol2 { get; set; } = null!;
    public UiText? Tag { get; set; }

    public void Set(string? tag, int symbolIcon1Id, int symbolIcon2Id, int symbolColor1Id, int symbolColor2Id)
    {
        var assets = GuildSymbolAssetHolder.Instance;
        if (Tag != null)
            Tag.Text = tag ?? "";
        (Symbol1.Sprite, Symbol1.Color) = (assets.GetIcon1(symbolIcon1Id), assets.GetColor1(symbolColor1Id));
        (Symbol2.Sprite, Symbol2.Color) = (assets.GetIcon2(symbolIcon2Id), assets.GetColor2(symbolColor2Id));
    }
}
