namespace Ashmere.Client.Tests.Missions;

using Ashmere.Client.Services;
using Ashmere.Client.Tests.Cards;
using Ashmere.Model;
using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Ashmere.UX.Popup;

public sealed class MissionEndTests : IDisposable
{
    private readonly CardTable _table = new(
        new Item { Id = "HeroA", Type = ItemType.Hero }, new Item { Id = "HeroB", Type = ItemType.Hero }, new Item { Id = "BowA", Type = ItemType.Weapon });

    public MissionEndTests()
    {
        var ged = _table.Ged;
        ged.MissionSubtype =
        [
            new() { Id = "Rescue", MissionType = MissionType.Encounter, IntermediateGacha = "Chest", CompletionGacha = "Chest", LocalizationId = "Rescue" },
            new() { Id = "Camp", MissionType = MissionType.RaiderBase, CompletionGacha = "", LocalizationId = "Camp" },
        ];
        Item card = new() { Id = "A", Type = ItemType.Hero }, coins = new() { Id = "B", Type = ItemType.Currency };
        ged.Gacha =
        [
            new()
            {
                Id = "Chest3", Name = "Chest", Level = 3, DisplayName = "Chest", Loot = [],
                DropItem = [new() { Item = card, Amount = 2 }, new() { Item = coins, Amount = 3 }]
            },
            new() { Id = "Lesson", Name = "Lesson", DisplayName = "Chest", Loot = [], DropItem = [new() { Item = card, Amount = 1 }] },
        ];
        ged.Initialize();
        GameFeatureManager.Instance.Init(_table.Player);
        _table.Player.LastCombatResults = new CombatResults { ShotsFired = 9, Headshots = 2, RotlingsKilled = 5, HumansKilled = 3 };
    }

    public void Dispose() => _table.Dispose();

    [Fact]
    public void A_defeat_tells_what_happened_and_promises_nothing()
    {
        var result = End("Rescue", MissionType.Encounter, victory: false);
        Assert.Equal(("", "", false), (result.LocalizedTitle2ndLine, result.LocalizedGachaPackName, result.HasMissionGacha));
        Assert.Equal(["StatClip", "StatFireMode", "SafehouseGunToken_Icon"], result.MissionEndInfo.Select(row => row.Id));
    }

    [Fact]
    public void A_defeat_tells_why_and_what_helps_first_a_card_that_can_be_upgraded()
    {
        var result = End("Rescue", MissionType.Encounter, victory: false, ["HeroA"]);
        Assert.Equal(("MissionEnd.Defeat.Why.Power", "MissionEnd.Defeat.Next.Power"), (result.DefeatReason, result.DefeatAdvice));
        _table.Give("HeroA", amount: 4);
        _table.Give(CurrencyHelpers.SoftCurrency, amount: 50);
        Assert.StartsWith("MissionEnd.Defeat.Next.Upgrade", End("Rescue", MissionType.Encounter, victory: false, ["HeroA"]).DefeatAdvice);
        // One who stayed at home helps nobody.
        _table.Give("HeroB");
        Assert.Equal("MissionEnd.Defeat.Next.Power", End("Rescue", MissionType.Encounter, victory: false, ["HeroB"]).DefeatAdvice);

        _table.Ged.MissionSubtype!.ForEach(row => row.PowerLevelDelta = -9);
        Assert.Equal("MissionEnd.Defeat.Why.Survivor", End("Rescue", MissionType.Encounter, victory: false).DefeatReason);
        Assert.Equal("MissionEnd.Defeat.Why.Near", End("Camp", MissionType.Encounter, victory: false).DefeatReason);
        Assert.Equal("MissionEnd.Defeat.Why.Team", End("Camp", MissionType.RaiderBase, victory: false).DefeatReason);

        // One shot of a shotgun stops many.
        _table.Player.LastCombatResults!.ShotsFired = 1;
        Assert.Equal("MissionEnd.Defeat.Why.Near", End("Camp", MissionType.Encounter, victory: false).DefeatReason);
    }

    [Fact]
    public void Whoever_ran_or_hardly_shot_is_not_told_that_his_cards_were_weak()
    {
        _table.Give("HeroA", amount: 4);
        _table.Give(CurrencyHelpers.SoftCurrency, amount: 50);
        _table.Player.LastCombatResults = new CombatResults { ShotsFired = 1, RotlingsKilled = 1 };
        var idle = End("Rescue", MissionType.Encounter, victory: false, ["HeroA"]);
        Assert.Equal(("MissionEnd.Defeat.Why.Idle", "MissionEnd.Defeat.Next.Idle"), (idle.DefeatReason, idle.DefeatAdvice));
        _table.Give("BowA", amount: 1);
        _table.Player.CurrentWeaponId = "BowA";
        _table.Ged.Get<Weapon>("BowA").WeaponClass = WeaponClass.Bow;
        Assert.Equal("MissionEnd.Defeat.Next.IdleBow", End("Rescue", MissionType.Encounter, victory: false, ["HeroA"]).DefeatAdvice);
        Assert.Equal("MissionEnd.Defeat.Why.Fled", End("Rescue", MissionType.Encounter, victory: false, hasFled: true).DefeatReason);
    }

    [Fact]
    public void Only_cards_count_in_the_chest_of_a_victory_and_coins_show_beside_them()
    {
        var result = End("Rescue", MissionType.Encounter, victory: true);
        Assert.Equal((true, "x2", 1), (result.HasGachaCard, result.GachaCardAmount, result.ChestExtras.Count));
        Assert.Equal("x1", End("Rescue", MissionType.Encounter, victory: true, chest: "Lesson").GachaCardAmount);
    }

    [Fact]
    public void A_mission_of_the_story_shows_the_chest_that_it_has_brought()
    {
        List<GachaModel> waiting = [new("Lesson", 0, GachaSource.Storyline, 0, false), new("Chest", 3, GachaSource.ClaimLevelUpReward, 0, false)];
        _table.Player.AwardedRewards.AddRange(waiting);
        Assert.Equal("x1", End("Camp", MissionType.Storyline, victory: true).GachaCardAmount);
        _table.Player.AwardedRewards.Clear();
        Assert.False(End("Camp", MissionType.Storyline, victory: true).HasMissionGacha);
    }

    [Fact]
    public void A_victory_that_saved_nobody_says_so()
    {
        Assert.Equal("MissionEnd.NobodySaved", End("Rescue", MissionType.Encounter, victory: true, wasNobodySaved: true).Outcome);
        Assert.Equal("MissionEnd.Title2.Victory.Fight", End("Rescue", MissionType.Encounter, victory: true).Outcome);
        Assert.Equal("", End("Rescue", MissionType.Encounter, victory: false, wasNobodySaved: true).Outcome);
    }

    [Fact]
    public void After_a_fight_against_raiders_each_tired_companion_has_a_row()
    {
        foreach (var id in (string[])["HeroA", "HeroB", "HeroC"])
            _table.Player.Heroes.Add(new HeroModel { Id = id, FatiguedUntilUtcUnixMs = _table.Pipeline.Time + (id == "HeroB" ? 900 : 60_900) });
        var result = End("Camp", MissionType.RaiderBase, victory: true, ["HeroA", "HeroB", "HeroC"]);
        Assert.Equal(["StatHealth", "StatHealth", "StatClip", "SafehouseGunToken_Icon"], result.MissionEndInfo.Select(row => row.Id));
        Assert.Equal((true, 60), (result.MissionEndInfo[0].NumberValue.Countdown, result.MissionEndInfo[0].NumberValue.EndValue));
    }

    [Theory]
    [InlineData(MissionType.HumanRaiders)]
    [InlineData(MissionType.HumanBoss)]
    [InlineData(MissionType.RaiderBase)]
    public void Against_raiders_it_counts_raiders_and_who_beats_some_with_apples_has_not_stood_still(MissionType type)
    {
        _table.Player.LastCombatResults = new CombatResults { ShotsFired = 1, HumansKilled = 3 };
        Assert.Equal(["MissionEndInfo.ShotsFired", "MissionEndInfo.HumansKilled"], End("Rescue", type, victory: true).InfoToTell.Select(row => row.Message));
        Assert.NotEqual("MissionEnd.Defeat.Why.Idle", End("Rescue", type, victory: false).DefeatReason);
    }

    [Fact]
    public void Of_the_board_it_tells_the_three_tasks_that_moved_most()
    {
        var result = End("Rescue", MissionType.Encounter, victory: true);
        foreach (var (number, before, now, most) in ((int, int, int, int)[])[(1, 0, 20, 60), (2, 0, 1, 12), (6, 9, 20, 25), (15, 0, 20, 20)])
            result.GuildQuestProgresses.Add(new(number, "", now, before, most, false));
        var told = result.GuildQuestsToTell;
        Assert.Equal(["15", "6", "1"], told.Select(quest => quest.QuestNumber));
        // Rows of another list would begin their movement anew.
        Assert.Same(told, result.GuildQuestsToTell);
    }

    private MissionEndViewModel End(
        string subtype, MissionType type, bool victory, List<string>? companions = null, string chest = "", bool hasFled = false, bool wasNobodySaved = false) =>
        new(
        _table.Pipeline, [], _table.Player, victory,
        new MissionModel { Type = type, MissionSubtypeId = subtype, CurrentLevel = 3, TierCount = 1, Tier = 2, OverrideCompletionGachaId = chest }, null, null,
        companions ?? [], 0, 0)
        { HasFled = hasFled, WasNobodySaved = wasNobodySaved };
}
