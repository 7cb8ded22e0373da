/*
 * Turns an item row into the sprite data that shows it: a picture, a small icon, a portrait and a
 * model. Of first works out a number and an ink from the item's id, then chooses by type, and only
 * for the remaining types by id, with a token as the last resort. The local functions at its end
 * narrow down step by step, from Standing to Thing to Entry, which fills in the record. Pictures
 * and models are passed on as functions, so choosing the art of an item doesn't yet draw it.
 */
namespace Ashmere.Content;

using Ashmere.Content.Figures;
using Ashmere.Content.Portraits;
using Ashmere.Content.Weapons;
using Korvane.Sdk.Math;
using static Korvane.Engine.Color;

/// <summary>Finds the art of every item by what it is. New items of a known type need nothing here.</summary>
/// <param name="ged">Whose rows can be listed.</param>
internal sealed class ItemArt(Ged ged)
{
    /// <summary>
    /// Items find their ink by place, and names that s_numbers doesn't know are spread by this
    /// list's length. Adding or removing an ink therefore recolours many items at once.
    /// </summary>
    private static readonly Color[] s_inks =
    [
        Hex("#3E7C86"), Hex("#C8553A"), Hex("#8E7BB5"), Hex("#E0A33E"), Hex("#5E7A4C"), Hex("#D58FB4"), Hex("#355C73"), Hex("#4A4146"),
        Hex("#7DB08A"), Hex("#8A5A3C"), Hex("#57C2B6"), Hex("#B0528C"),
    ];

    /// <summary>
    /// Things that only their ink or their number of bells tells apart, each family in an order that new rows don't change. An
    /// item that isn't here finds an ink by its name; if another one has it already, put the new one at its family's end.
    /// </summary>
    private static readonly Dictionary<string, int> s_numbers = new string[][]
    {
        ["ConsumableStaminaRegainSingle"],
        ["BaitEasy", "BaitNormal", "BaitHard", "BaitVeryHard"],
        ["SafehouseGunToken", "SafehouseHeroToken", "SafehouseSoftCurrencyToken", "SafehousePerkToken"],
        ["TutorialSafehouseGun", "TutorialSafehouseHero", "TutorialSafehouseSoftCurrency", "TutorialSafehousePerk"],
        ["LevelUpWeaponToken", "LevelUpHeroToken", "TutorialCompletionToken", "TutorialTalentWeapon", "GenericEventToken"],
        [
            "PerkAmmoPouch", "PerkGrenadeBelt", "PerkWideCoat", "PerkGrenadeDamage", "PerkBetterCover", "PerkFatigueReduction", "PerkFreeRoamSpeed", "PerkGrenadeArea",
            "PerkMoreStashRewards", "PerkHumanKiller", "PerkLongFlare", "PerkArmored", "PerkFullHealing", "PerkEnergyReplenishment", "PerkSoleSurvivor",
            "PerkExplodingBarrelDamage", "PerkExplodingBarrelArea",
        ],
    }.SelectMany(family => family.Index()).ToDictionary(entry => entry.Item, entry => entry.Index + 1);

    /// <summary>
    /// A missing weapon table counts as empty, but two rows with the same id would throw here. An
    /// item without a row gets the default WeaponClass.
    /// </summary>
    private readonly Dictionary<string, WeaponClass> _weapons = (ged.Weapon ?? []).ToDictionary(weapon => weapon.Id, weapon => weapon.WeaponClass);

    public SpriteData Of(Item item)
    {
        var id = item.Id;
        // Known ids count from 1 within their family, so BaitHard is 3. Others get 1 to 12 from
        // their hash, taken as unsigned so that the remainder can't be negative.
        var number = s_numbers.TryGetValue(id, out var known) ? known : 1 + (int)((uint)id.GetFnv1aHashCode() % s_inks.Length);
        // The remainder keeps long families within the list: PerkFullHealing is 13 and gets the
        // same ink as PerkAmmoPouch, which is 1. The perk's sign still goes into both pictures.
        var label = s_inks[number % s_inks.Length];
        switch (item.Type)
        {
            case ItemType.Hero:
                var name = Heroes.NameOf(id);
                return Entry(() => CardArt.Hero(name), () => Cast.Hero(name), () => CardArt.Face(name), () => CardArt.Face(name));
            case ItemType.Weapon:
                return Weapon(_weapons.GetValueOrDefault(id));
            case ItemType.Grenade:
                return Weapon(WeaponClass.Throwable);
            case ItemType.Food:
                return Thing(() => CardArt.Food(id, label), () => Goods.Food(label));
            case ItemType.Perk:
                // The perk's row says what it affects; without a row or a value there, the words
                // in the id decide.
                var sign = SpriteCatalogue.SignOf(ged.Find<Perk>(id)?.AffectsValue ?? id);
                return Thing(() => CardArt.Perk(id, label, sign), () => Goods.Perk(label, sign));
            case ItemType.Bait:
                return Thing(() => CardArt.Bait(number), () => Goods.Bait(number), Icons.Bait);
            case ItemType.RallyFlag:
                return Standing(() => new MeshBuilder().Add(MapStructures.RallyFlag(), scale: 0.1f), 1.6f, Icons.Rally);
            case ItemType.Blueprint or ItemType.TutorialSafehouse:
                // The lessons' own plans show the house from its other side.
                float turn = item.Type == ItemType.Blueprint ? 30 : 115;
                // The token on the house carries the number twice, as ink and as 3 + number
                // points. SafehouseGunToken and TutorialSafehouseGun are both 1, so they get the
                // same ink and 4 points, and only the turn tells them apart.
                return Standing(
                    () => new MeshBuilder().Add(MapStructures.Safehouse(), yaw: turn).Add(Goods.Token(label, 3 + number), new(-3.4f, 0, 5), scale: 13), 11,
                    Icons.Safehouse);
            case ItemType.Fuel:
                return Standing(Goods.Fuel, 0.45f);
        }

        // Reached only by types that didn't return above. An id listed here has no effect if its
        // item has one of those types.
        return id switch
        {
            "SoftCurrency" => Thing(() => CardArt.Coins, Goods.Coins, Icons.Coin),
            "HardCurrency" => Thing(() => CardArt.Gems, Goods.Gems, Icons.Gem),
            "Ammo" => Thing(() => CardArt.Ammunition, Goods.Ammunition, Icons.Ammo),
            "Rescuee" => Entry(() => CardArt.Survivor(0), () => Cast.Survivor(0), () => Icons.Survivor),
            "XP" => Thing(() => CardArt.Experience, Goods.Experience, Icons.Power),
            "Candle" => Standing(Goods.Candle, 0.42f, Icons.Candle),
            "WinterPass" => Standing(() => new MeshBuilder().Add(Lamp.Build(isLit: true), new(0, 0.11f, 0)), 0.36f, Icons.Candle),
            "FarhavenMap" => Standing(() => new MeshBuilder().Add(Keepsakes.PaperMap(), pitch: -50), 0.24f, Icons.Reload),
            "TolvarsBike" => Entry(() => CardArt.Bike, () => Bike.Template, () => Icons.Bike),
            "ExplodingBarrel" => Standing(BurstingBarrel.Whole, 1.1f),
            "PvpTicket" => Standing(Goods.Ticket, 0.26f, Icons.Ticket),
            "LevelUpWeaponToken" => Thing(() => CardArt.WeaponPart, Goods.WeaponPart, Icons.Gear),
            "TutorialTalentWeapon" =>
                Standing(() => new MeshBuilder().Add(Goods.Ticket(), new(0, 0.16f, 0)).Add(Goods.WeaponPart(), new(-0.08f, -0.04f, 0.08f), scale: 0.8f), 0.46f, Icons.Gear),
            "LevelUpHeroToken" => Thing(() => CardArt.Medal, Goods.Medal, Icons.Medal),
            "TutorialCompletionToken" => Token(Icons.Tag),
            "ChangeNameToken" => Standing(Goods.NamePlate, 0.26f, Icons.Token),
            "GuildFeast" => Standing(
                () => new MeshBuilder().Add(Goods.Food(Hex("#C8553A")), new(-0.16f, 0, 0)).Add(Goods.Food(Hex("#3E9C95")), new(0.16f, 0, 0))
                    .Add(Goods.Food(Hex("#F2B84B")), new(0, 0.32f, 0)), 0.7f),
            "GuildFire" => Entry(() => TierLights.Picture(2), () => TierLights.Build(2).ToObject(id)),
            _ when AssetBundleHelpers.HumanEnemiesIds.Contains(id) => Raider(),
            _ => Token(item.Type switch { ItemType.ExpiringEventToken => Icons.FairToken, ItemType.Currency => Icons.Token, _ => null }),
        };

        // Raiders are named after their weapons.
        SpriteData Raider()
        {
            // Raiders are called for at once, not when drawn. An enemy id that matches no raider's
            // weapon makes First throw while the catalogue is being built.
            var look = Enumerable.Range(0, Strangers.Raiders.Count).First(i => id == $"Raider{Strangers.Raiders[i].Weapon}");
            return Entry(() => CardArt.RaiderBust(look), () => Cast.Raider(look), () => CardArt.Raider(look), () => CardArt.Raider(look));
        }

        SpriteData Weapon(WeaponClass kind) => Entry(() => CardArt.Weapon(id, kind), () => WeaponModel.Create(WeaponLooks.Of(id, kind)));

        SpriteData Token(VectorIcon? small)
        {
            // Needs a number from 1 to 12, so a family whose items end as tokens can't grow beyond
            // the inks. TutorialCompletionToken is 3 and gets the third ink and 5 points.
            var ink = s_inks[number - 1];
            var points = 3 + (number - 1) % 6;
            return Thing(() => CardArt.Token(id, ink, points), () => Goods.Token(ink, points), small);
        }

        // The view's position and aim grow with the height, so that small and tall things fill the
        // picture alike. For 1.1 it looks from (-0.77, 1.21, 2.86) at a point 0.495 above the
        // floor. A height that doesn't fit the mesh crops it or leaves it tiny.
        SpriteData Standing(Func<MeshBuilder> build, float height, VectorIcon? small = null) =>
            Thing(() => CardArt.Still(id, new(new(-0.7f * height, 1.1f * height, 2.6f * height), new(0, height * 0.45f, 0), 27), build), build, small);

        SpriteData Thing(Func<Sprite?> picture, Func<MeshBuilder> build, VectorIcon? small = null) =>
            Entry(picture, () => build().ToObject(id), small == null ? null : () => small);

        // Where no small icon or portrait is given, the main picture stands in for it. The
        // inspector gets the same build function as the scene.
        SpriteData Entry(Func<Sprite?> picture, Func<SceneObject> build, Func<Sprite?>? small = null, Func<Sprite?>? portrait = null) => new()
        {
            Name = id,
            DrawIcon = picture,
            DrawSmallIcon = small ?? picture,
            DrawPortrait = portrait ?? picture,
            Background = SpriteCatalogue.Sun,
            BuildObject3D = build,
            BuildInspector = build,
        };
    }
}
