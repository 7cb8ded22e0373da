/*
 * Fixed data for how people without a card look, built once when the class is first used. The
 * trader is a single look, the raiders pair a weapon class with a look, and the survivors are
 * plain looks. The six raiders have six different weapon classes, so a new entry with a class
 * already listed would end that one-to-one match. What an entry leaves out, such as the rifle
 * raider's Skin or Bulk, stays at the default of the look's own type, so a change of those
 * defaults shows here too. Hat and HatInk are set together or not at all, and no entry reads
 * another.
 */
namespace Ashmere.Content.Figures;

using static Korvane.Engine.Color;

/// <summary>People without a card: those who rob and those who wait for help.</summary>
public static class Strangers
{
    /// <summary>He looks for his glasses, which are on his forehead.</summary>
    public static readonly PersonLook Trader = new()
    {
        Skin = Hex("#D6A07C"), Hair = Hex("#B9B3A6"), HairStyle = HairStyles.Bob, Beard = Hex("#CFC8B8"), Hat = Hats.Goggles, HatInk = Hex("#7FD0C4"),
        Coat = Hex("#8E4A3A"), Sleeves = Hex("#E8DCC2"), Shirt = Hex("#F3EBDA"), Legs = Hex("#39444A"), Scarf = Hex("#3E8C86"), Strap = false, Bulk = 1.14f,
    };

    /// <summary>Raiders wear ash and rust, and never a clean coat.</summary>
    public static readonly IReadOnlyList<HeroLook> Raiders =
    [
        new(WeaponClass.Rifle, new()
        {
            Hat = Hats.Mask, HatInk = Hex("#3A3438"), Coat = Hex("#4A4146"), Shirt = Hex("#8E4A3A"), Legs = Hex("#2C2A2C"), Gloves = Hex("#1E1A18")
        }),
        new(WeaponClass.Shotgun, new()
        {
            Skin = Hex("#C08560"), Beard = Hex("#4A2E20"), Hat = Hats.Goggles, HatInk = Hex("#D13448"), Coat = Hex("#5E4A3C"), Shirt = Hex("#2C2A2C"),
            Legs = Hex("#35302E"), Bulk = 1.12f
        }),
        new(WeaponClass.SMG, new()
        {
            Skin = Hex("#8E5E42"), Hair = Hex("#D13448"), HairStyle = HairStyles.Mohawk, Coat = Hex("#3C4248"), Shirt = Hex("#8E4A3A"),
            Legs = Hex("#2C2A2C"), Scarf = Hex("#6E3A34"), Bulk = 0.97f
        }),
        new(WeaponClass.Melee, new()
        {
            Hat = Hats.Pot, HatInk = Hex("#6E5A50"), Beard = Hex("#2A1D17"), Coat = Hex("#6E4A3A"), Shirt = Hex("#3A3438"), Legs = Hex("#2E2C2A"),
            Gloves = Hex("#1E1A18"), Bulk = 1.2f
        }),
        new(WeaponClass.Pistol, new()
        {
            Skin = Hex("#C99A78"), Hair = Hex("#2A1D17"), HairStyle = HairStyles.Ponytail, Hat = Hats.Goggles, HatInk = Hex("#6E7E62"),
            Coat = Hex("#3C3A34"), Shirt = Hex("#6E3A34"), Legs = Hex("#35302E"), Scarf = Hex("#8E4A3A"), Bulk = 0.94f
        }),
        new(WeaponClass.Assault, new()
        {
            Skin = Hex("#6E4A36"), Beard = Hex("#1E1A18"), Hat = Hats.Pot, HatInk = Hex("#3C4248"), Coat = Hex("#5A3E36"), Shirt = Hex("#2C2A2C"),
            Legs = Hex("#2C2A2C"), Scarf = Hex("#C8553A"), Bulk = 1.08f
        }),
    ];

    /// <summary>Survivors carry nothing and wear what they had on.</summary>
    public static readonly IReadOnlyList<PersonLook> Survivors =
    [
        new()
        {
            // Skin, Hair, Coat, Shirt, Legs and Strap = false are set by all eight survivors, and
            // none of them has gloves or a scarf. Strap has to be written out in a new entry as
            // well, or it falls back to the default. The coat is what tells them apart: eight pale
            // colours, none used twice, while trousers may repeat, as #6A5A4C does. A beard has
            // the colour of the hair, so change both together. Bulk runs from 0.9 to 1.12 around a
            // middle of 1, and the second survivor leaves it to the default.
            Skin = Hex("#E2B594"), Hair = Hex("#7A3E22"), HairStyle = HairStyles.Ponytail, Coat = Hex("#8FB0B8"), Shirt = Hex("#F3EBDA"),
            Legs = Hex("#6A5A4C"), Strap = false, Bulk = 0.92f
        },
        new() { Skin = Hex("#6B432F"), Hair = Hex("#8C8A84"), Coat = Hex("#9DB0A2"), Shirt = Hex("#E8DCC2"), Legs = Hex("#5B5148"), Strap = false },
        new()
        {
            Skin = Hex("#C99270"), Hair = Hex("#2A1D17"), HairStyle = HairStyles.Curls, Coat = Hex("#B7A6C9"), Shirt = Hex("#F3EBDA"),
            Legs = Hex("#4A4E5C"), Strap = false, Bulk = 0.95f
        },
        new()
        {
            Skin = Hex("#D8A27E"), Hair = Hex("#C9A15F"), Hat = Hats.Cap, HatInk = Hex("#C9B27C"), Coat = Hex("#C9C2AC"), Shirt = Hex("#7DB08A"),
            Legs = Hex("#6A5A4C"), Strap = false, Bulk = 1.08f
        },
        new()
        {
            Skin = Hex("#E6BFA0"), Hair = Hex("#D8D2C6"), HairStyle = HairStyles.Bun, Coat = Hex("#C58E8E"), Shirt = Hex("#F3EBDA"),
            Legs = Hex("#5E5468"), Strap = false, Bulk = 0.96f
        },
        new()
        {
            Skin = Hex("#8A5A41"), Hair = Hex("#1E1714"), Beard = Hex("#1E1714"), Hat = Hats.Kerchief, HatInk = Hex("#E0B65A"), Coat = Hex("#D9BE7C"),
            Shirt = Hex("#F3EBDA"), Legs = Hex("#4E5A56"), Strap = false, Bulk = 1.1f
        },
        new()
        {
            Skin = Hex("#D9A98A"), Hair = Hex("#15110F"), HairStyle = HairStyles.Plaits, Coat = Hex("#8FB58C"), Shirt = Hex("#F3EBDA"),
            Legs = Hex("#6A5A4C"), Strap = false, Bulk = 0.9f
        },
        new()
        {
            Skin = Hex("#E0B090"), Hair = Hex("#B4532A"), Beard = Hex("#B4532A"), Coat = Hex("#7F93B8"), Shirt = Hex("#E8DCC2"),
            Legs = Hex("#54483E"), Strap = false, Bulk = 1.12f
        },
    ];
}
