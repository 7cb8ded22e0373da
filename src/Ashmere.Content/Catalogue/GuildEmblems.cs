/*
 * Supplies the parts of guild emblems and the node that shows them. Create turns the three private
 * lists into the holder's numbered choices, where an entry's id is its place in the list. Emblem
 * builds the node from two image layers and an optional tag, and gives all of them to one
 * GuildSymbol; Create uses the same method for its template.
 */
namespace Ashmere.Content;

using static Ashmere.UX.GuildSymbolAssetHolder;

/// <summary>What guilds make their emblems from: a ground, a sign on it, and an ink for each.</summary>
public static class GuildEmblems
{
    /// <summary>Guilds keep the places of these lists: add at the end, and never take anything out.</summary>
    private static readonly VectorIcon[] s_grounds =
    [
        new VectorIcon("ground stone").Fill("M2.5 22.5V10.8a9.5 9.5 0 0 1 19 0v11.7Z"),
        new VectorIcon("ground shield").Fill("M2.5 2h19v9.5c0 5.5-4 9-9.5 11.5C6.5 20.5 2.5 17 2.5 11.5Z"),
        new VectorIcon("ground disc").Disc(12, 12, 11),
        new VectorIcon("ground banner").Fill("M3 1h18v22l-9-4-9 4Z"),
        new VectorIcon("ground house").Fill("M12 .5 22.5 9v13.5h-21V9Z"),
        new VectorIcon("ground drop").Fill("M12 .5c6.5 5 10 9 10 13.5a10 9.5 0 0 1-20 0C2 9.5 5.5 5.5 12 .5Z"),
        new VectorIcon("ground sign").Fill("M12 .5 23.5 12 12 23.5 .5 12Z"),
        new VectorIcon("ground plate").Fill("M7 1.5h10L23 12l-6 10.5H7L1 12Z"),
    ];

    /// <summary>
    /// The place here is the id in SymbolIcons2, so swapping two entries would change the sign of
    /// each guild that keeps one of them.
    /// </summary>
    private static readonly VectorIcon[] s_signs =
    [
        new VectorIcon("sun over water").Fill("M4.5 13.5a7.5 7.5 0 0 1 15 0Z").Stroke("M4 16.7h16M6.5 20.2h11", 1.9f),
        new VectorIcon("lantern").Stroke("M8.5 6.5a3.5 3.5 0 0 1 7 0", 2).Box(6, 6.5f, 12, 2.6f).Fill("M7 10.3h10v8H7ZM12 11.5c-3 3-2 5.5 0 5.5s3-2.5 0-5.5Z")
            .Box(5.5f, 19.3f, 13, 2.6f),
        new VectorIcon("tree").Fill("M12 2 18 9.5h-2.5L20 15.5h-6.3V22h-3.4v-6.5H4L8.5 9.5H6Z"),
        new VectorIcon("fish").Fill("M2 12c3.5-5 9.5-6 14-1.8L21.5 6v12L16 13.8C11.5 18 5.5 17 2 12ZM6.8 10a1.2 1.2 0 1 0 .01 0Z"),
        Icons.Encounter, Icons.Compass, Icons.Bike, Icons.Rally, Icons.Survivor, Icons.Cup, Icons.Steps, Icons.Safehouse,
        Icons.Headshot, Icons.Grenade, Icons.Heal, Icons.Food, Icons.Bow, Icons.Wave,
    ];

    /// <summary>
    /// Serves both colour lists, once forwards and once backwards: Ink is id 0 in SymbolColors1 and
    /// 11 in SymbolColors2, and Bone the reverse. An id therefore means nothing without knowing
    /// which list it belongs to.
    /// </summary>
    private static readonly Color[] s_inks =
    [
        Colors.Ink, Colors.Slate, Colors.Mere, Colors.Shallows, Colors.Moss, Colors.Lantern, Colors.Ember, Colors.Rot,
        RarityColors.Of(2).Frame, Colors.Token, Colors.Line, Colors.Bone,
    ];

    public static GuildSymbolAssetHolder Create() => new()
    {
        Template = Emblem(122).Get<GuildSymbol>(),
        ColorPickerSprite = new VectorIcon("ink").Disc(12, 12, 11),
        SymbolIcons1 = [.. s_grounds.Select((icon, id) => new SymbolIcon(id, icon))],
        SymbolIcons2 = [.. s_signs.Select((icon, id) => new SymbolIcon(id, icon))],
        SymbolColors1 = [.. s_inks.Select((ink, id) => new SymbolColor(id, ink))],
        // The other way round, so that an emblem of the first of everything can be read.
        SymbolColors2 = [.. s_inks.Reverse().Select((ink, id) => new SymbolColor(id, ink))],
    };

    /// <summary>A <see cref="GuildSymbol"/> of any size, with the guild's tag at its foot.</summary>
    public static UiNode Emblem(float size, bool tagged = true)
    {
        // The ground is added before the sign, so that the sign is drawn over it. The sign's inset
        // grows with the emblem: 24.4 for a size of 122.
        var emblem = new UiNode("Emblem")
        {
            Layer("Ground").Fill().Out(out UiImage ground),
            Layer("Sign").Fill(size * 0.2f).Out(out UiImage sign),
        }.Size(size, size);
        var symbol = new GuildSymbol { Symbol1 = ground, Symbol2 = sign };
        if (tagged)
        {
            // The lettering and its offsets are fixed and don't scale with size, unlike the sign.
            // Without a tag, the symbol's Tag stays unset.
            emblem.Add(Kit.TextOverWorld("", Lettering.Small with { Font = Fonts.Title(800), Size = 30 }, align: At.Middle).Bottom(40, -14).Named("Tag").Out(out UiText tag));
            tag.Outline = 5;
            symbol.Tag = tag;
        }

        emblem.Add(symbol);
        return emblem;
    }

    /// <summary>
    /// Takes no input, so that a click reaches whatever holds the emblem.
    /// </summary>
    private static UiNode Layer(string name) => new(name) { new UiImage { TakesInput = false } };
}
