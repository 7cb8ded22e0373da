/*
 * Checks the texts and flags a card's view model derives from an item, a player and the card
 * table. A test gives the player an item through `_table.Give`, wraps it with `Card` and reads the
 * properties. Tests that then alter the weapon definition or the unlocked talents call `Refresh`
 * before reading again. The last two tests use the same cards and items to fill a team panel.
 */
namespace Ashmere.Client.Tests.Cards;

using Ashmere.Model;
using Ashmere.Model.Content;
using Ashmere.UX.ViewModel;

public sealed class ItemViewModelTests : IDisposable
{
    private readonly CardTable _table = new(
        new() { Id = "Axe", Type = ItemType.Weapon, Category = ItemCategory.Collectible, UnlockLevel = 12 },
        new() { Id = "Bow", Type = ItemType.Weapon, Category = ItemCategory.Collectible, UnlockLevel = 99, CustomUnlockLevel = 10 });

    public void Dispose() => _table.Dispose();

    /// <summary>
    /// Level 1 needs an amount of 4 and level 2 needs 8. With 5 of 4 the text still says 5/4, but
    /// the progress stops at 1. From level 3 on even 90 gives no text and a progress of -1, as
    /// there is no next level to fill.
    /// </summary>
    [Theory]
    [InlineData(1, 3, "3/4", 0.75f, false, null)]
    [InlineData(1, 5, "5/4", 1, true, "+20")]
    [InlineData(2, 8, "8/8", 1, true, "+20")]
    [InlineData(3, 90, "", -1, false, null)]
    [InlineData(4, 90, "", -1, false, null)]
    public void A_card_tells_how_far_its_next_level_is_and_what_that_brings(int level, int amount, string text, float progress, bool ready, string? gain)
    {
        var card = Card(_table.Give("Axe", amount, level));
        Assert.Equal((text, progress, ready), (card.Amount, card.ShownProgress, card.ReadyForUpgrade));
        Assert.Equal(($"{20 * level}", gain), (card.Stats[0].Value, card.Stats[0].UpgradedValue));
    }

    /// <summary>
    /// The multiplier sets the upper end: 20 × 1.5 = 30, and at level 2 the range 40-60 gains
    /// 20-30. With 1.03 the upper ends 20.6 and 41.2 show as 21 and 41, so both ends gain 20 and
    /// the gain is written once.
    /// </summary>
    [Theory]
    [InlineData(1.5, "20-30", "+20-30")]
    [InlineData(1.03, "20-21", "+20")]
    public void A_bow_tells_what_it_does_when_drawn_and_once_what_both_gain(double drawn, string damage, string gain)
    {
        var card = Card(_table.Give("Axe", 4));
        card.WeaponDef!.ChargedDamageMultiplier = drawn;
        card.Refresh();
        Assert.Equal((damage, gain), (card.Stats[0].Value, card.Stats[0].UpgradedValue));
    }

    [Fact]
    public void A_card_shows_a_weapon_as_its_talents_have_made_it()
    {
        var card = Card(_table.Give("Axe"));
        var weapon = card.WeaponDef!;
        (weapon.BulletsPerShot, weapon.ClipSize, weapon.ReloadTime) = (6, 9, 2);
        weapon.Talents =
        [
            new() { TalentType = new() { Id = nameof(ShotgunArea), Payload = 0.34, PayloadStacks = true } },
            new() { TalentType = new() { Id = nameof(BiggerClip), Payload = 3, PayloadStacks = true } },
            new() { TalentType = new() { Id = nameof(RapidReload), Duration = 0.2, DurationStacks = true } },
        ];
        card.Refresh();
        Assert.Equal(("×6", "9", "2"), (card.Stats[0].Times, card.Stats[1].Value, card.Stats[2].Value));
        // Three unlocked talents bring one of each kind: 6 × 1.34 = 8.04 shows as 8 bullets, 9 + 3
        // = 12 in the clip, and 2 less a fifth is 1.6 to reload.
        _table.Player.UnlockedWeaponTalents["Axe"] = 3;
        card.Refresh();
        Assert.Equal(("×8", "12", "1.6"), (card.Stats[0].Times, card.Stats[1].Value, card.Stats[2].Value));
    }

    [Fact]
    public void An_upgrade_can_be_paid_once_the_coins_are_there()
    {
        var card = Card(_table.Give("Axe", 4));
        Assert.True(card is { ReadyForUpgrade: true, LacksCoins: true, UpgradeCostAsInt: > 0 });
        // Exactly the cost is enough, and the card notices it without a `Refresh`.
        _table.Give(CurrencyHelpers.SoftCurrency, card.UpgradeCostAsInt);
        Assert.False(card.LacksCoins);
    }

    [Fact]
    public void A_missing_card_tells_where_it_comes_from()
    {
        Assert.Equal("Item.UnlocksAt|12", Card(new ItemModel { Id = "Axe" }).UnlockLevelText);
        // The custom unlock level wins over the plain level of 99 and brings a message of its own.
        Assert.Equal("Bow.CustomUnlockMessage", Card(new ItemModel { Id = "Bow" }).UnlockLevelText);
        _table.Player.Level = 12;
        Assert.Equal("Item.CanFind", Card(new ItemModel { Id = "Axe" }).UnlockLevelText);
    }

    /// <summary>
    /// A fourth member alone opens no second row and isn't in the first either; only the fifth
    /// brings both into the second.
    /// </summary>
    [Theory]
    [InlineData(2, 2, 0)]
    [InlineData(4, 3, 0)]
    [InlineData(5, 3, 2)]
    public void Defenders_stand_in_a_second_row_once_all_are_there(int members, int first, int second)
    {
        var team = new PlayerTeamInfoViewModel { TeamMembers = [.. Enumerable.Range(0, members).Select(_ => Card(_table.Give("Axe")))] };
        Assert.Equal((first, second), (team.TeamMembersFirstRow.Count, team.TeamMembersSecondRow.Count));
    }

    [Fact]
    public void A_team_counts_what_it_can_throw()
    {
        var team = new PlayerTeamInfoViewModel();
        Assert.Equal((false, "0"), (team.HasGrenades, team.GrenadesAmount));
        team.SetGrenades(_table.Give("Axe", 3), _table.Player);
        Assert.Equal((true, "3/4"), (team.HasGrenades, team.GrenadesAmount));
    }

    private ItemViewModel Card(ItemModel item) => new(_table.Pipeline, item, _table.Player, null, null, false, false, false);
}
