namespace Ashmere.Client.Tests.Cards;

using Ashmere.Client.Services;
using Ashmere.Client.Tests.Ui;
using Ashmere.Model;
using Ashmere.Model.Content;
using Korvane.Sdk.Core;
using Korvane.Sdk.ModelFramework;
using Localization = Korvane.Sdk.UX.Globalization.Localization;

/// <summary>A player of level 10 with a few cards, and the rows that these need.</summary>
internal sealed class CardTable : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("ashmere").FullName;

    public CardTable(params Item[] items)
    {
        Localization.Instance = new EchoTexts();
        AssetHolder.Resources = name => name switch
        {
            nameof(SpriteDefinitions) => new SpriteDefinitions(),
            nameof(ClassSpriteDefinitions) => new ClassSpriteDefinitions(),
            _ => null,
        };
        Ged.Item = [new() { Id = "XP", Category = ItemCategory.Currency }, .. items];
        Ged.Weapon = [.. items.Where(item => item.Type == ItemType.Weapon).Select(item => new Weapon { Id = item.Id, BulletDamageMultiplier = 2 })];
        Ged.Perk = [.. items.Where(item => item.Type == ItemType.Perk).Select(item => new Perk { Id = item.Id, Stat = [new() { Level = 1, Power = 5 }] })];
        Ged.Initialize();
        Ged.Instance = Ged;
        Player.Inventory.Add(new ItemModel { Id = "XP" });
        var folders = World.Use<Folders>();
        folders.Persistent = folders.Packaged = folders.Temporary = _folder;
        Pipeline = ClientCommandPipeline.Create(
            new Game(disableAnalytics: true),
            ClientCommandExecutionContext.CreateDefault(World.ActiveScene.Add("Context"), offline: true, enableModelCaching: false));
    }

    public World World { get; } = new();
    public PlayerModel Player { get; } = new() { Level = 10 };
    public CommandPipeline Pipeline { get; }

    public Ged Ged { get; } = new()
    {
        Configuration =
        [
            new() { Id = "PlayerLevelCap", IntValue = 60 },
            new() { Id = "Economy.PlayerPowerLevel.NumberOfWeaponTopCards", IntValue = 1 },
            new() { Id = "Economy.PlayerPowerLevel.NumberOfWeaponTopCardsToDiscard" },
            new() { Id = "RequiredAttackTeamSize", IntValue = 3 },
            new() { Id = "RequiredDefenseTeamSize", IntValue = 5 },
        ],
        TournamentLookup = new(null, null, null, null),
        Upgrade =
        [
            new() { Id = "1", Level = 1, CardGachaToUpgrade = 4, SoftCurrencyToUpgrade = 50, XPGainWhenUpgraded = 9 },
            new() { Id = "2", Level = 2, CardGachaToUpgrade = 8 },
            new() { Id = "3", Level = 3 }
        ],
        PowerCurve =
        [
            .. Enumerable.Range(1, 5).Select(level => new PowerCurve
            {
                Id = $"{level}", Level = level, CommonEquivalent = level, RareEquivalent = level * 2, CommonStatCurve = 10 * level, RareStatCurve = 20 * level
            }),
        ],
    };

    public void Dispose() => Leftovers.Clear(_folder);

    public ItemModel Give(string id, int amount = 1, int level = 1)
    {
        var item = new ItemModel { Id = id, Amount = amount, Level = level };
        Player.Inventory.Add(item);
        return item;
    }
}
