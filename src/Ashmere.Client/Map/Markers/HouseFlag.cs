namespace Ashmere.Map;

/// <summary>A house's flag bears the emblem of its founder's guild, as far as the player knows it.</summary>
public sealed class HouseFlag : SceneComponent
{
    private const int Pixels = 128;

    private (int Ground, int GroundInk, int Sign, int SignInk)? _shown;

    /// <summary>The lower layer of the emblem, on both sides of the cloth.</summary>
    public List<PictureView> Grounds { get; set; } = [];

    public List<PictureView> Signs { get; set; } = [];

    /// <param name="guild">Null leaves the cloth blank.</param>
    public void Show(GuildModel? guild)
    {
        (int, int, int, int)? emblem = guild == null ? null : (guild.SymbolIcon1Id, guild.SymbolColor1Id, guild.SymbolIcon2Id, guild.SymbolColor2Id);
        if (emblem == _shown)
            return;
        _shown = emblem;
        var assets = GuildSymbolAssetHolder.Instance;
        Print(Grounds, guild == null ? null : assets.GetIcon1(guild.SymbolIcon1Id), assets.GetColor1(guild?.SymbolColor1Id ?? 0));
        Print(Signs, guild == null ? null : assets.GetIcon2(guild.SymbolIcon2Id), assets.GetColor2(guild?.SymbolColor2Id ?? 0));
    }

    private static void Print(List<PictureView> sides, Sprite? layer, Color ink)
    {
        var picture = layer?.Icon is { } icon ? TextPicture.Write(icon, Pixels) : layer?.Picture;
        foreach (var side in sides)
            (side.Picture, side.Color) = (picture, ink);
    }
}
