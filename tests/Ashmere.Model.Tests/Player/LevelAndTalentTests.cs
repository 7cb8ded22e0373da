namespace Ashmere.Model.Tests;

public sealed class LevelAndTalentTests
{
    [Theory]
    [InlineData(10, 300, 3, 0)]
    [InlineData(10, 350, 3, 50)]
    [InlineData(3, 350, 3, 0)]
    [InlineData(10, 99, 1, 99)]
    public void Experience_raises_the_level_up_to_the_last(int levelCap, int xp, int level, int xpLeft)
    {
        var game = TestGame.Start(ged => ged.Configuration!.Find(row => row.Id == "PlayerLevelCap")!.IntValue = levelCap);
        var levels = new List<ushort>();
        game.Player.LevelChanged += levels.Add;
        game.Give("XP", xp);
        Assert.Equal((level, xpLeft), (game.Player.Level, game.Count("XP")));
        Assert.Equal(level - 1, levels.Count);
        Assert.Equal(level > 1, game.Player.HasPendingLevelUps(game.Ged));
    }

    [Fact]
    public void Equal_talents_stack()
    {
        var game = TestGame.Start();
        var player = game.Player;
        for (var i = 0; i < 3; i++)
            Assert.True(player.UnlockNextWeaponTalent(game.Ged, "Weapon3"));
        Assert.False(player.UnlockNextWeaponTalent(game.Ged, "Weapon3"));

        player.InitWeaponTalents(game.Ged, "Weapon3");

        Assert.Equal(["RapidReload", "HeadShot"], player.CurrentWeaponTalents.Select(talent => talent.Definition.Id));
        var talent = player.CurrentWeaponTalents[0];
        Assert.Equal(
            (2, 1, 1, 2),
            (talent.ChancePercentageStackAmount, talent.SecondaryChancePercentageStackAmount, talent.DurationStackAmount,
                talent.PayloadStackAmount));

        // Enemies fight as copies of heroes, without the player's talents.
        player.UnlockNextHeroTalent(game.Ged, "Hero2");
        player.InitHeroTalents(game.Ged, ["Hero2", "Hero2" + TalentBase.TalentEnemyTag]);
        Assert.Equal("Hero2", Assert.Single(player.CurrentHeroTalents).TalentOwnerId);

        // Raiders, whom nobody can own, bring their own.
        game.Ged.Get<Ashmere.Model.Content.Item>("Hero2").Type = Ashmere.Model.Content.ItemType.None;
        player.InitHeroTalents(game.Ged, ["Hero2" + TalentBase.TalentEnemyTag]);
        Assert.Equal(game.Ged.Get<Ashmere.Model.Content.Hero>("Hero2").Talents!.Count, player.CurrentHeroTalents.Sum(own => own.ChancePercentageStackAmount));
    }

    [Fact]
    public void Each_talent_perk_brings_the_talents_for_exploding_barrels()
    {
        var game = TestGame.Start();
        Assert.Empty(game.Player.CurrentPerkTalents);
        game.Give("PerkStrong", 1, level: 2);
        game.Give("PerkStronger", 1);

        var talents = game.Player.CurrentPerkTalents;
        Assert.Equal(
            ["GrenadeDamage", "ExplodingBarrelDamage", "ExplodingBarrelArea", "ExplodingBarrelDamage", "ExplodingBarrelArea"],
            talents.Select(talent => talent.Definition.Id));
        Assert.Equal((4 + 3, 1), (talents[0].PayloadStackAmount, talents[0].DurationStackAmount));
    }

    [Fact]
    public void A_talent_costs_tokens_by_the_cards_rarity()
    {
        var game = TestGame.Start();
        game.Player.Level = 2;
        game.Give("LevelUpHeroToken", 9);
        game.Player.CurrentCompanionId = "Hero2";

        game.Run(new UnlockTalentCommand(game.Player, "Hero2", TalentType.Hero, false));

        Assert.Equal(9 - 3, game.Count("LevelUpHeroToken"));
        Assert.Single(game.Player.CurrentHeroTalents);
    }
}
