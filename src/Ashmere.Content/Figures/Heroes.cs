namespace Ashmere.Content.Figures;

using static Korvane.Engine.Color;

/// <summary>
/// The cast. One more hero is one more entry: a coat in one clean colour, and headgear and a weapon unlike anyone else's.
/// </summary>
public static class Heroes
{
    /// <summary>Who the player is on the map before any other hero joins.</summary>
    public const string Avatar = "Maren";

    /// <summary>In pictures of the player himself: whoever he has chosen to be.</summary>
    public const string Player = "Player";

    public static readonly IReadOnlyDictionary<string, HeroLook> All = new Dictionary<string, HeroLook>
    {
        [Avatar] = new(WeaponClass.Shotgun, new()
        {
            Skin = Hex("#B97D5A"),
            Hair = Hex("#2A1D17"),
            Hat = Hats.Beanie,
            HatInk = Hex("#F2653A"),
            Coat = Hex("#EFE2C6"),
            Shirt = Hex("#C8553A"),
            Legs = Hex("#2F4046"),
            Pack = Hex("#2F7A78"),
            Scarf = Hex("#F2B84B"),
            Gloves = Hex("#2B211C"),
        }),
        ["Sereth"] = new(WeaponClass.Rifle, new()
        {
            Skin = Hex("#8A5A41"),
            Hair = Hex("#1E1714"),
            HairStyle = HairStyles.Bun,
            Coat = Hex("#C8553A"),
            Shirt = Hex("#F0E2C6"),
            Legs = Hex("#39444A"),
            Scarf = Hex("#F2B84B"),
            Pack = Hex("#5C6B4A"),
            Gloves = Hex("#2B211C"),
        }),
        ["Vossel"] = new(WeaponClass.Shotgun, new()
        {
            Skin = Hex("#D9A380"),
            Hair = Hex("#6A5747"),
            HairStyle = HairStyles.Strands,
            Beard = Hex("#8C8A84"),
            Hat = Hats.Brim,
            HatInk = Hex("#6E4A34"),
            Coat = Hex("#47605B"),
            Shirt = Hex("#D9CDB4"),
            Legs = Hex("#2F3A3C"),
            Pack = Hex("#7C5A3C"),
            Bulk = 1.06f,
        }),
        ["Tolvar"] = new(WeaponClass.LMG, new()
        {
            Skin = Hex("#C08560"),
            Hair = Hex("#2A1D17"),
            HairStyle = HairStyles.Mohawk,
            Beard = Hex("#2A1D17").Dark(0.95f),
            Hat = Hats.Goggles,
            Coat = Hex("#35404A"),
            Shirt = Hex("#C94B3A"),
            Legs = Hex("#4C4438"),
            Gloves = Hex("#1E1A18"),
            Bulk = 1.2f,
        }),
        ["Ottilie"] = new(WeaponClass.Bow, new()
        {
            Skin = Hex("#E8BC9A"),
            Hair = Hex("#B4532A"),
            HairStyle = HairStyles.Bob,
            Coat = Hex("#3F7C78"),
            Shirt = Hex("#F3EBDA"),
            Legs = Hex("#4A3C4C"),
            Scarf = Hex("#E9E0CC"),
            Bulk = 0.94f,
        }),
        ["Imre"] = new(WeaponClass.SMG, new()
        {
            Skin = Hex("#6B432F"),
            Hair = Hex("#15110F"),
            Hat = Hats.Helmet,
            HatInk = Hex("#E9DFC8"),
            Coat = Hex("#D9A43C"),
            Shirt = Hex("#2F3A3C"),
            Legs = Hex("#3B4650"),
            Pack = Hex("#35404A"),
        }),
        ["Wrenna"] = new(WeaponClass.Pistol, new()
        {
            Skin = Hex("#CF9A77"),
            Hair = Hex("#E0C58A"),
            HairStyle = HairStyles.Long,
            Coat = Hex("#6A5A86"),
            Legs = Hex("#2F3540"),
            Bulk = 0.95f,
        }),
        ["Calder"] = new(WeaponClass.Melee, new()
        {
            Skin = Hex("#B97D5A"),
            Hair = Hex("#4A2E20"),
            Beard = Hex("#4A2E20"),
            Hat = Hats.Beanie,
            HatInk = Hex("#C8553A"),
            Coat = Hex("#7A8B58"),
            Legs = Hex("#403A33"),
            Bulk = 1.08f,
        }),
        ["Nadezh"] = new(WeaponClass.Bow, new()
        {
            Skin = Hex("#E3B392"),
            Hair = Hex("#2B2B33"),
            Hat = Hats.Hood,
            HatInk = Hex("#2F4E57"),
            Coat = Hex("#2F4E57"),
            Shirt = Hex("#E9B04A"),
            Legs = Hex("#363C44"),
        }),
        ["Dagny"] = new(WeaponClass.Rifle, new()
        {
            Skin = Hex("#E0B08E"),
            Hair = Hex("#D9C08A"),
            HairStyle = HairStyles.Bun,
            Coat = Hex("#7A3F4A"),
            Shirt = Hex("#F0E2C6"),
            Legs = Hex("#333C42"),
            Scarf = Hex("#3E8C86"),
        }),
        ["Osric"] = new(WeaponClass.Melee, new()
        {
            Skin = Hex("#9C6B4E"),
            Hair = Hex("#5B5148"),
            Beard = Hex("#5B5148"),
            Hat = Hats.Helmet,
            HatInk = Hex("#7A8B58"),
            Coat = Hex("#5B6B70"),
            Shirt = Hex("#D9A43C"),
            Legs = Hex("#3A342E"),
            Bulk = 1.15f,
        }),
        ["Lune"] = new(WeaponClass.SMG, new()
        {
            Skin = Hex("#7A4B35"),
            Hair = Hex("#E8DCC2"),
            HairStyle = HairStyles.Bob,
            Hat = Hats.Goggles,
            Coat = Hex("#D98B6A"),
            Shirt = Hex("#2F3A3C"),
            Bulk = 0.95f,
        }),
        ["Piet"] = new(WeaponClass.Pistol, new()
        {
            Skin = Hex("#D8A27E"),
            Hair = Hex("#C9A15F"),
            Hat = Hats.Cap,
            HatInk = Hex("#3E7C86"),
            Coat = Hex("#8F9A94"),
            Shirt = Hex("#3A4A4A"),
            Legs = Hex("#4B4A44"),
        }),
        ["Hesper"] = new(WeaponClass.Bow, new()
        {
            Skin = Hex("#A9704E"),
            Hair = Hex("#241A18"),
            HairStyle = HairStyles.Bob,
            Hat = Hats.Feather,
            HatInk = Hex("#5F7A4C"),
            Coat = Hex("#B98A3E"),
            Shirt = Hex("#2F4046"),
            Legs = Hex("#4A3A32"),
            Gloves = Hex("#5A3E2C"),
            Bulk = 0.95f,
        }),
        ["Joachim"] = new(WeaponClass.Shotgun, new()
        {
            Skin = Hex("#E2B594"),
            Hair = Hex("#B9B3A6"),
            Beard = Hex("#D9D3C4"),
            Hat = Hats.Flaps,
            HatInk = Hex("#5A4A3E"),
            Coat = Hex("#355C73"),
            Shirt = Hex("#E8DCC2"),
            Legs = Hex("#33332F"),
            Bulk = 1.1f,
        }),
        ["Ilse"] = new(WeaponClass.Rifle, new()
        {
            Skin = Hex("#DDAE8E"),
            Hair = Hex("#7A3E22"),
            HairStyle = HairStyles.Ponytail,
            Hat = Hats.Headphones,
            HatInk = Hex("#FFC552"),
            Coat = Hex("#4C7F54"),
            Shirt = Hex("#F3EBDA"),
            Legs = Hex("#2E3B46"),
            Bulk = 0.95f,
        }),
        ["Bram"] = new(WeaponClass.LMG, new()
        {
            Skin = Hex("#5E3B2A"),
            Hair = Hex("#120F0E"),
            Beard = Hex("#1C1614"),
            Hat = Hats.Diver,
            HatInk = Hex("#C27A3E"),
            Coat = Hex("#2C5E68"),
            Shirt = Hex("#C99A45"),
            Legs = Hex("#2A3236"),
            Gloves = Hex("#C27A3E").Dark(0.6f),
            Bulk = 1.18f,
        }),
        ["Suri"] = new(WeaponClass.SMG, new()
        {
            Skin = Hex("#B07A52"),
            Hair = Hex("#1B1414"),
            HairStyle = HairStyles.Ponytail,
            Hat = Hats.Straw,
            HatInk = Hex("#E0BF78"),
            Coat = Hex("#B5476A"),
            Shirt = Hex("#F3EBDA"),
            Legs = Hex("#33464A"),
            Bulk = 0.93f,
        }),
        ["Corvin"] = new(WeaponClass.Melee, new()
        {
            Skin = Hex("#D6A07C"),
            Hair = Hex("#3A2418"),
            Hat = Hats.Pot,
            HatInk = Hex("#8FA0A4"),
            Coat = Hex("#A8553A"),
            Shirt = Hex("#3E8C86"),
            Legs = Hex("#3C3A34"),
            Scarf = Hex("#3E8C86"),
            Bulk = 1.04f,
        }),
        ["Amadi"] = new(WeaponClass.Rifle, new()
        {
            Skin = Hex("#4E3226"),
            Hair = Hex("#171210"),
            HairStyle = HairStyles.Curls,
            Coat = Hex("#E0D2B0"),
            Shirt = Hex("#EF8A2B"),
            Legs = Hex("#4A5A44"),
            Strap = true,
            Pack = Hex("#8A5A3C"),
        }),
        ["Freya"] = new(WeaponClass.Shotgun, new()
        {
            Skin = Hex("#ECC5A6"),
            Hair = Hex("#E6CB8E"),
            HairStyle = HairStyles.Plaits,
            Hat = Hats.Kerchief,
            HatInk = Hex("#D13448"),
            Coat = Hex("#5F7FA0"),
            Shirt = Hex("#F3EBDA"),
            Legs = Hex("#3A3238"),
        }),
        ["Mattis"] = new(WeaponClass.Pistol, new()
        {
            Skin = Hex("#C99270"),
            Hair = Hex("#6E6A62"),
            HairStyle = null,
            Beard = Hex("#6E6A62"),
            Hat = Hats.Headphones,
            HatInk = Hex("#C8553A"),
            Coat = Hex("#6E4A7A"),
            Shirt = Hex("#FFC552"),
            Legs = Hex("#2E343C"),
            Bulk = 1.12f,
        }),
        ["Oona"] = new(WeaponClass.Bow, new()
        {
            Skin = Hex("#F0CBB0"),
            Hair = Hex("#C4472E"),
            HairStyle = HairStyles.Curls,
            Coat = Hex("#2F7A5C"),
            Shirt = Hex("#E8DCC2"),
            Legs = Hex("#57483A"),
            Scarf = Hex("#8A63B0"),
            Bulk = 0.9f,
        }),
        ["Ruben"] = new(WeaponClass.LMG, new()
        {
            Skin = Hex("#8E5E42"),
            Hair = Hex("#201816"),
            Beard = Hex("#201816"),
            Hat = Hats.Kerchief,
            HatInk = Hex("#FFC552"),
            Coat = Hex("#7C8A3E"),
            Shirt = Hex("#2A3236"),
            Sleeves = Hex("#8E5E42"),
            Legs = Hex("#3A3F46"),
            Bulk = 1.16f,
        }),

        // Whom a player can be from the beginning: bare-headed, so that no hero looks like one of them.
        ["Newcomer1"] = new(WeaponClass.Pistol, new()
        {
            Skin = Hex("#D19A74"),
            Hair = Hex("#3A2418"),
            HairStyle = HairStyles.Ponytail,
            Coat = Hex("#3E7C86"),
            Shirt = Hex("#E8DCC2"),
            Scarf = Hex("#F2B84B"),
        }),
        ["Newcomer2"] = new(WeaponClass.Pistol, new()
        {
            Skin = Hex("#6B432F"),
            Hair = Hex("#15110F"),
            Beard = Hex("#15110F"),
            Coat = Hex("#C8553A"),
            Shirt = Hex("#F0E2C6"),
            Bulk = 1.06f,
        }),
        ["Newcomer3"] = new(WeaponClass.Pistol, new()
        {
            Skin = Hex("#E8BC9A"),
            Hair = Hex("#C4472E"),
            HairStyle = HairStyles.Plaits,
            Coat = Hex("#5F7A4C"),
            Shirt = Hex("#F3EBDA"),
            Pack = Hex("#7C5A3C"),
            Bulk = 0.94f,
        }),
        ["Newcomer4"] = new(WeaponClass.Pistol, new()
        {
            Skin = Hex("#B07A52"),
            Hair = Hex("#1B1414"),
            HairStyle = HairStyles.Bob,
            Coat = Hex("#6A5A86"),
            Shirt = Hex("#FFC552"),
            Bulk = 0.95f,
        }),
        ["Newcomer5"] = new(WeaponClass.Pistol, new()
        {
            Skin = Hex("#E3B392"),
            Hair = Hex("#D9C08A"),
            Beard = Hex("#D9C08A"),
            Coat = Hex("#35607C"),
            Shirt = Hex("#E8DCC2"),
            Scarf = Hex("#C94B3A"),
            Bulk = 1.08f,
        }),
        ["Newcomer6"] = new(WeaponClass.Pistol, new()
        {
            Skin = Hex("#5E3B2A"),
            Hair = Hex("#120F0E"),
            HairStyle = HairStyles.Long,
            Coat = Hex("#D9A43C"),
            Shirt = Hex("#2F3A3C"),
            Pack = Hex("#3E7C86"),
        }),
    };

    private const string Prefix = "Hero";

    /// <summary>The hero whom everybody begins with, and whose portrait stands for players who chose none.</summary>
    private const string First = "HeroCommon01";

    /// <summary>
    /// The name under which a hero of the game's data is kept here. One who has no look yet borrows somebody's, always the
    /// same.
    /// </summary>
    public static string NameOf(string id)
    {
        if (id == First)
            return Avatar;
        var name = id.StartsWith(Prefix, StringComparison.Ordinal) ? id[Prefix.Length..] : id;
        if (All.ContainsKey(name))
            return name;
        var sum = 0;
        foreach (var letter in id)
            sum = (sum * 31 + letter) & 0xFFFFFF;
        return All.Keys.ElementAt(sum % All.Count);
    }
}
