/*
 * Assembles the list of sprites that the game looks up by name. Create takes items from ItemArt
 * and talents from their ids, then adds everything named in the tables here, using small helpers
 * that each make one kind of entry. Ready icons are stored directly, while pictures and models are
 * stored as functions to be called later. ItemArt comes back here for Sun and SignOf, and the
 * quest boards use Chests, so these serve more than this list.
 */
namespace Ashmere.Content;

using Ashmere.Content.Figures;
using Ashmere.Content.Portraits;
using Ashmere.Content.Screens;
using Ashmere.Content.Weapons;

/// <summary>The art of everything that has an id: of all items by their type, and of what is named here.</summary>
public static class SpriteCatalogue
{
    /// <summary>The disc behind the pictures of things.</summary>
    internal static readonly VectorIcon Sun = new VectorIcon("sun").Fill("M12 1a11 11 0 1 0 .01 0Z");

    /// <summary>What each chest is painted with, and how many pips it bears for how precious it is.</summary>
    internal static readonly Dictionary<string, (Color Ink, int Pips)> Chests = new()
    {
        ["ChestMere"] = (Color.Hex("#3E7C86"), 2),
        ["ChestLantern"] = (Color.Hex("#E0A33E"), 4),
        ["ChestRot"] = (Color.Hex("#A8324A"), 2),
        ["ChestReed"] = (Color.Hex("#5E7A4C"), 1),
        ["ChestHeather"] = (Color.Hex("#8E7BB5"), 3),
    };

    /// <summary>What the sky behind an opened chest fades to.</summary>
    private static readonly Dictionary<string, (Color Dawn, Color Shore)> s_skies = new()
    {
        ["Mere"] = (Color.Hex("#2F7F86"), Color.Hex("#9AD3BE")),
        ["Lantern"] = (Color.Hex("#C9703A"), Color.Hex("#FFD066")),
        ["Rot"] = (Color.Hex("#7E2438"), Color.Hex("#E2573C")),
        ["Reed"] = (Color.Hex("#5E7A4C"), Color.Hex("#D9C27A")),
        ["Heather"] = (Color.Hex("#6F4A8E"), Color.Hex("#E79AA8")),
    };

    /// <summary>
    /// Each key is the full name under which Create lists the icon. Code and data ask for it by
    /// that text, so a renamed key is no longer found under its old name. Writing a key twice
    /// raises no error: the later line replaces the earlier one.
    /// </summary>
    private static readonly Dictionary<string, VectorIcon> s_signs = new()
    {
        ["StatDamage"] = Icons.Damage,
        ["StatHealth"] = Icons.Health,
        ["StatPower"] = Icons.Power,
        ["StatClip"] = Icons.Clip,
        ["StatReload"] = Icons.Reload,
        ["StatFireMode"] = Icons.Headshot,
        ["StatWave"] = Icons.Wave,
        ["SafehouseGunToken_Icon"] = Icons.Rifle,
        ["SurvivorCapacity"] = Icons.Survivor,
        ["StatPerk"] = Icons.Plus,
        ["Checkmark"] = Icons.Check,
        ["Cross"] = Icons.Close,
        ["CardIncrease"] = Icons.Cards,
        ["Rotling_Icon"] = Icons.Encounter,
        ["Story_Icon"] = Icons.Story,
        ["Raider_Icon"] = Icons.Raider,
        ["MissionBadge_Icon"] = Icons.Map,
        ["MissionEnd_Icon"] = Icons.Check,
        ["Stash_Icon"] = Icons.Stash,
        ["SafehouseHeroToken_Icon"] = Icons.Social,
        ["SafehouseSoftCurrencyToken_Icon"] = Icons.Coin,
        ["SafehousePerkToken_Icon"] = Icons.Power,
        ["RallyFlag_Icon"] = Icons.Rally,
        ["SafehouseGunToken_Currency"] = Icons.Safehouse,
        ["SafehouseHeroToken_Currency"] = Icons.Safehouse,
        ["SafehouseSoftCurrencyToken_Currency"] = Icons.Safehouse,
        ["SafehousePerkToken_Currency"] = Icons.Safehouse,
        ["RallyFlag_Currency"] = Icons.Rally,
        ["TotalPowerWeapons"] = Icons.Rifle,
        ["CoinIncrease"] = Icons.Coin,
        ["EvacuationTimer"] = Icons.Shield,
        ["CardGacha"] = Icons.Cards,
        ["IconBait"] = Icons.Bait,
        ["Medpack"] = Icons.Heal,
        ["Survivor"] = Icons.Survivor,
        ["Encounter"] = Icons.Encounter,
        ["SafehouseReward"] = Icons.Safehouse,
        ["GenericEventToken"] = Icons.FairToken,
        ["GooglePlayIcon"] = Icons.Play,
        ["SuggestMission"] = Icons.Map,
        ["FeatureNavigateToChat"] = Icons.Chat,
        ["FeatureNavigateToCollection"] = Icons.Cards,
        ["FeatureNavigateToEvents"] = Icons.Board,
        ["FeatureNavigateToShop"] = Icons.Shop,
        ["FeatureNavigateToPvp"] = Icons.Cup,
        ["FeatureNavigateToConsumablesInventory"] = Icons.Backpack,
        ["FeatureNavigateToBuildSafehouseButton"] = Icons.Safehouse,
        ["FeatureNavigateToBaitButton"] = Icons.Bait,
        ["FeatureNavigateToRallyButton"] = Icons.Rally,
        ["FeatureLevelUpTalent"] = Icons.Up,
        ["FeatureLevelUpItem"] = Icons.Up,
        ["FeatureRallyFlag"] = Icons.Rally,
        ["FeatureUseThrowables"] = Icons.Grenade,
        ["FeatureSafehouse"] = Icons.Safehouse,
        ["FeatureRaiderMissionsVisible"] = Icons.Raider,
        ["FeatureRaiderMissionsPlayable"] = Icons.Raider,
        ["FeatureRaiderBaseMissionsPlayable"] = Icons.Raider,
        ["FeatureQuests"] = Icons.Quests,
        ["FeatureQuestBoardsEnabled"] = Icons.Board,
        ["FeatureGuildJoinEnabled"] = Icons.Board,
        ["FeatureGuildsEnabled"] = Icons.Social,
        ["FeatureFreeRoamMode"] = Icons.Steps,
        ["FeatureWeaponModsPlayable"] = Icons.Gear,
        ["FeatureHeroTalentsPlayable"] = Icons.Medal,
        ["FeatureAllowEventTokens"] = Icons.FairToken,
    };

    /// <summary>Features that show the thing that they are about.</summary>
    private static readonly Dictionary<string, string> s_featuredItems = new()
    {
        ["UnlockShop"] = "ChestLantern",
        ["Safehouse"] = "SafehouseHeroToken",
        ["BaitPlayable"] = "BaitEasy",
        ["RallyFlag"] = "RallyFlag",
        ["FarhavenMap"] = "FarhavenMap",
        ["Tournament"] = "PvpTicket",
    };

    /// <summary>For features without a sign of their own, by a word in their name.</summary>
    private static readonly (string Prefix, VectorIcon Icon)[] s_families =
    [
        ("FeatureInfestation", Icons.Infested), ("FeatureRareInfestation", Icons.Infested), ("FeatureEpicInfestation", Icons.Infested),
        ("FeatureRescuee", Icons.Survivor), ("FeatureRareRescuee", Icons.Survivor), ("FeatureEpicRescuee", Icons.Survivor),
        ("FeatureEncounter", Icons.Encounter), ("FeatureRare", Icons.Encounter), ("FeatureEpic", Icons.Encounter),
        ("Feature", Icons.Lock),
    ];

    /// <summary>What a talent is about, by a word in its name. The first that fits counts.</summary>
    private static readonly (string Word, VectorIcon Icon)[] s_talents =
    [
        ("HeadShot", Icons.Headshot), ("Critical", Icons.Damage), ("Finisher", Icons.Check), ("Crippling", Icons.Down), ("Strong", Icons.Up),
        ("ShotgunArea", Icons.Wave), ("MeleeArea", Icons.Wave), ("Shotgun", Icons.Shotgun), ("Assault", Icons.Assault), ("Melee", Icons.Melee),
        ("Pistol", Icons.Pistol), ("SMG", Icons.Smg), ("Sniper", Icons.Rifle),
        ("Barrel", Icons.Encounter), ("GrenadeArea", Icons.Globe), ("Grenade", Icons.Grenade), ("Rotling", Icons.Encounter), ("Human", Icons.Raider), ("Object", Icons.Stash),
        ("Clip", Icons.Clip), ("Reload", Icons.Reload), ("Struggler", Icons.Flee), ("Resist", Icons.Shield), ("Stun", Icons.Dazed), ("Silent", Icons.Music), ("Bark", Icons.Sound),
        ("Fatigue", Icons.Food), ("Energy", Icons.Ammo), ("Recovery", Icons.Health), ("Heal", Icons.Heal), ("Recoil", Icons.Compass), ("Reflexes", Icons.Bike),
        ("FireRate", Icons.Timer), ("Quick", Icons.Play), ("Speed", Icons.Steps), ("Cover", Icons.Safehouse), ("Armored", Icons.Shield), ("Spree", Icons.Power),
        ("Currency", Icons.Coin), ("Stash", Icons.Stash), ("Guild", Icons.Social), ("Material", Icons.Gear), ("Survivor", Icons.Cup),
        ("Rescuee", Icons.Survivor), ("Ammo", Icons.Ammo), ("Rally", Icons.Rally), ("", Icons.Damage),
    ];

    /// <summary>
    /// Order matters among the names that are matched by their beginning. "FeatureRareInfestation"
    /// comes before "FeatureRare", and "Feature" comes last, after all full names, so that a search
    /// from the start meets the narrowest entry first. The general "Chest" follows the named chests
    /// for the same reason. Featured items ask SpriteDefinitions.Instance for their icon only when
    /// drawn, as the definitions that hold it are still being made here; calling GetIcon directly
    /// in this method would be too early. Tables missing from the data count as empty, and rarities
    /// below zero get no cards.
    /// </summary>
    public static SpriteDefinitions Create()
    {
        // The running game's data goes first, and the container's is used only if there is none.
        // The choice is made once, so the items, talents and heroes listed below come from the
        // same data as the weapon classes in ItemArt.
        var ged = Ged.Instance ?? GedContainer.Ged;
        // One instance serves all items, since making it goes through the whole weapon table.
        var art = new ItemArt(ged);
        return new SpriteDefinitions
        {
            DefaultSprite = Icons.Info,
            LoadingIndicator = Waiting(),
            ItemSprites = [.. (ged.Item ?? []).Select(art.Of), .. (ged.Talent ?? []).SelectMany(Talent)],
            UserDefinedSprites =
            [
                .. s_featuredItems.Select(feature => Picture($"Feature{feature.Key}", () => SpriteDefinitions.Instance.GetIcon(feature.Value))),
                Picture("FeatureStoryline", () => CardArt.Still(
                    "Milestone", new(new(-0.9f, 0.95f, 2), new(0, 0.46f, 0), 30), () => Props.Waystone(Color.Hex("#CDBFA2"), Colors.Ember))),
                Picture("FeatureBattlePass", () => CardArt.Still("Lantern", new(new(-0.28f, 0.16f, 0.75f), new(0, 0.05f, 0), 30), Props.Lantern)),
                .. (ged.Hero ?? []).Select(hero => Picture($"Bust{hero.Id}", () => CardArt.Bust(Heroes.NameOf(hero.Id)))),
                .. (ged.Hero ?? []).Select(hero => Picture($"Armed{hero.Id}", () => CardArt.Armed(Heroes.NameOf(hero.Id)))),
                .. s_signs.Select(sign => Sign(sign.Key, sign.Value)),
                new SpriteData { Name = "RotlingRegularC", BuildObject3D = () => Cast.OpeningRotling(isNear: true) },
                new SpriteData { Name = "RotlingRegularC2", BuildObject3D = () => Cast.OpeningRotling(isNear: false) },
                .. Rotlings.All.Keys.Select(Rotling),
                .. Rotlings.All.Keys.Select(type => new SpriteData { Name = $"Introduction{type}", BuildObject3D = () => IntroducedRotling.Create(type) }),
                .. Enum.GetValues<ItemRarity>().Where(rarity => rarity >= 0).SelectMany(Cards),
                Picture("NewsFair", () => FairPicture.Take("NewsFair", isSummer: false)),
                Picture("NewsSummerFair", () => FairPicture.Take("NewsSummerFair", isSummer: true)),
                Picture("GachaBackground", () => CardPictures.Sky(Color.Hex("#C9605A"), Color.Hex("#F39A5E"))),
                .. s_skies.Select(sky => Picture($"GachaBackground{sky.Key}", () => CardPictures.Sky(sky.Value.Dawn, sky.Value.Shore))),
                Picture("ShopConfirmationDefaultBG", () => CardPictures.Glade(Colors.Mere)),
                Cover("MapRaiderCover1", Covers.Sandbags),
                Cover("MapRaiderCover2", Covers.Crates),
                Cover("MapRaiderCover3", Covers.Barrier),
                .. Chests.Select(chest => Chest(chest.Key, chest.Value.Ink, chest.Value.Pips)),
                Chest("Chest", Inks.Wood, pips: 0, SpriteNameMatchType.Prefix),
                .. s_families.Select(family => Sign(family.Prefix, family.Icon, SpriteNameMatchType.Prefix)),
            ],
        };
    }

    /// <summary>What a talent or perk is good for.</summary>
    /// <param name="effect">The talent's id, or whatever else it affects.</param>
    public static VectorIcon SignOf(string effect) => Array.Find(s_talents, sign => effect.Contains(sign.Word, StringComparison.Ordinal)).Icon;

    /// <summary>
    /// Stores the finished icon itself, large and small alike, as there is nothing to put off. With
    /// the default match the name is meant as it stands; with Prefix it stands for all names that
    /// begin with it, as "FeatureEncounter" does for its variants.
    /// </summary>
    private static SpriteData Sign(string name, VectorIcon icon, SpriteNameMatchType match = SpriteNameMatchType.Default) =>
        new() { Name = name, NameMatchType = match, Icon = icon, SmallIcon = icon };

    /// <summary>
    /// Lists a talent under two names, since it is asked for both as a perk and by its text id: a
    /// talent called "ShotgunArea" appears as "PerkShotgunArea" and "Talent.ShotgunArea". Both
    /// share one icon.
    /// </summary>
    private static IEnumerable<SpriteData> Talent(Talent talent)
    {
        // The id is searched for the words in s_talents from the top, minding capitals.
        // "ShotgunArea" therefore finds the wave and not the shotgun, which comes later; a new
        // word that contains another one must stand above it.
        var sign = SignOf(talent.Id);
        return [Sign($"Perk{talent.Id}", sign), Sign($"Talent.{talent.Id}", sign)];
    }

    /// <summary>
    /// Keeps the function and doesn't call it, so listing a picture costs next to nothing. Both
    /// sizes use the same function. Whatever it captures must still be right when it is called,
    /// which may be long after Create has returned.
    /// </summary>
    private static SpriteData Picture(string name, Func<Sprite?> draw) => new() { Name = name, DrawIcon = draw, DrawSmallIcon = draw };

    /// <summary>Data may name variants, as in "RotlingRegularC2"; all of a type look alike.</summary>
    private static SpriteData Rotling(RotlingType type) => new()
    {
        Name = $"Rotling{type}",
        NameMatchType = SpriteNameMatchType.Prefix,
        DrawIcon = () => CardArt.Rotling(type),
        DrawSmallIcon = () => CardArt.Rotling(type),
        DrawPortrait = () => CardArt.Rotling(type),
        BuildObject3D = () => Cast.Rotling(type),
    };

    /// <summary>
    /// A rarity is used in two ways: its name becomes part of the sprite's name, and its number
    /// tells CardPictures what to paint. Renaming a member of the enum thus changes what must be
    /// asked for, while renumbering it changes how the card looks. Create leaves out negative
    /// values before they get here.
    /// </summary>
    private static IEnumerable<SpriteData> Cards(ItemRarity rarity) =>
    [
        Picture($"CardBack{rarity}", () => CardPictures.Back((int)rarity)),
        Picture($"CardFrame{rarity}", () => CardPictures.Frame((int)rarity)),
        Picture($"ShopCardIcon{rarity}", () => CardPictures.Pile((int)rarity)),
    ];

    /// <summary>
    /// Picture and model each call build for themselves, so they share a design but not a
    /// CoverLook. The view is fixed and aims 0.5 above the floor, unlike the one for items, which
    /// grows with their height. A cover much larger than the others would need a view of its own.
    /// </summary>
    private static SpriteData Cover(string name, Func<CoverLook> build) => new()
    {
        Name = name,
        DrawIcon = () => CardArt.Still(name, new(new(-1.2f, 1.5f, 3.4f), new(0, 0.5f, 0), 34), () => build().Whole),
        BuildObject3D = () => CoverModel.Create(name, build().Whole),
    };

    /// <summary>
    /// Ink and pips go to both the pictures and the model, so the chest in a list matches the one
    /// that opens: "ChestLantern" has 4 pips in each. The plain "Chest" has none and is matched by
    /// prefix, which gives a chest with an unknown name something to show.
    /// </summary>
    private static SpriteData Chest(string name, Color ink, int pips, SpriteNameMatchType match = SpriteNameMatchType.Default) => new()
    {
        Name = name,
        NameMatchType = match,
        DrawIcon = () => CardArt.Chest(ink, pips),
        DrawSmallIcon = () => CardArt.Chest(ink, pips),
        BuildObject3D = () => ChestModel.Create(ink, pips),
    };

    /// <summary>
    /// Unlike the pictures, this node is built while Create runs, so it is there before anything
    /// has been drawn. It uses a ready icon for the same reason: a sign for waiting can't itself
    /// wait for a painted picture.
    /// </summary>
    private static SceneObject Waiting() => new UiNode("Loading") { new UiImage { Sprite = Icons.Timer, Color = Colors.Mist } }.Size(64, 64);
}
