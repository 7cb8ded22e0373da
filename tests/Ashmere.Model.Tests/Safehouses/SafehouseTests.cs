namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

public sealed class SafehouseTests
{
    private const string Token = "SafehouseGunToken";
    private const double Metre = 1 / 111189.57696; // Degrees of latitude.

    private readonly TestRegion _region = new();
    private readonly TestGame _ada;
    private readonly TestGame _bo;

    public SafehouseTests() => (_ada, _bo) = (_region.Join(1), _region.Join(2));

    [Theory]
    [InlineData(151, 0, true)]
    [InlineData(149, 0, false)]
    [InlineData(149, 1440 * 60000, false)]
    [InlineData(149, 1440 * 60000 + 1, true)]
    public void Safehouses_keep_their_distance_while_they_last(double metres, long laterMs, bool isBuilt)
    {
        Build(_ada, 60);
        _bo.Give(Token, 9);
        _bo.Time += laterMs;
        _region.Run(_bo, new BuildSafehouseToRegionCommand(_bo.Player, _region.Id, 60 + metres * Metre, 25, Token, false));

        // A token comes back also where the cap of 3 would stop others.
        Assert.Equal((isBuilt ? 2 : 1, isBuilt ? 8 : 9), (_region.Model.Safehouses.Count, _bo.Count(Token)));
        Assert.Equal(_ada.Player.Info!.PlayerId.ToString(), _region.Model.Safehouses[0].OwnerId);
    }

    [Fact]
    public void A_lessons_token_builds_the_real_thing()
    {
        _ada.Give("TutorialSafehouseGun", 2);
        for (var i = 0; i < 2; i++)
            _region.Run(_ada, new BuildSafehouseToRegionCommand(_ada.Player, _region.Id, 60, 25, Token, true));
        Assert.Equal((Token, 1), (Assert.Single(_region.Model.Safehouses).ItemId, _ada.Count("TutorialSafehouseGun")));
    }

    [Fact]
    public void An_old_safehouse_is_converted_once()
    {
        var safehouse = Build(_ada, 60);
        safehouse.EvacuationStartedTime = 0;
        for (var i = 0; i < 2; i++)
        {
            _region.Run(_bo, new ConvertSafehouseToNewEconomyCommand(_region.Id, safehouse));
            Assert.Equal(_ada.Time, safehouse.EvacuationStartedTime);
            _bo.Time++;
        }
    }

    [Fact]
    public void Survivors_raise_a_safehouse_and_everybody_is_thanked()
    {
        var safehouse = Build(_ada, 60);
        Leave(_ada, safehouse, 2, 2);
        var levelUp = _bo.Time += TestData.DayMs;
        Leave(_bo, safehouse, 7, 3);
        Assert.Equal((2, 0, 5), (safehouse.Level, safehouse.RescueeCountAtCurrentLevel, safehouse.RescueeCount));
        Assert.Equal(4, _bo.Count("Rescuee"));

        // Two coins for each survivor; a quarter more for the founder, and for the governor.
        Assert.Equal((5, 8), (Thanks(_ada), Thanks(_bo)));
        var reward = _region.GetInbox(_bo).SafehouseRewards[0];
        var contribution = _bo.Player.SafehouseContributions.Contributions[0];
        _bo.Time += 20 * TestData.DayMs;
        _region.Run(_bo, new ConsumeInboxSafehouseRewardCommand(_bo.Player, _bo.Player.InboxId, reward.Id!));
        Assert.Equal(_bo.Time + 30 * TestData.DayMs, contribution.Expiration);

        // Only a new level gives the house more time.
        Leave(_bo, safehouse, 0, 4);
        Assert.Equal(levelUp, safehouse.EvacuationStartedTime);
    }

    [Fact]
    public void Gems_buy_what_a_level_still_needs()
    {
        var safehouse = Build(_ada, 60);
        var copy = new SafehouseModel(25, 60, default, Token, safehouse.Id, 0, null);
        Leave(_ada, safehouse, 4, 4);
        _bo.Give("HardCurrency", 20);
        var gems = _bo.Count("HardCurrency");
        for (var i = 0; i < 2; i++)
            _region.Run(_bo, new UpgradeSafehouseWithHCCommand(_bo.Player, _region.Id, copy, [], 2));
        Assert.Equal((2, gems - 2), (safehouse.Level, _bo.Count("HardCurrency"))); // One survivor was missing, not five.

        // Whoever claims to have seen a cheaper house gets nothing for it.
        _region.Run(_bo, new UpgradeSafehouseWithHCCommand(_bo.Player, _region.Id, new() { Id = safehouse.Id, Level = 2, RescueeCountAtCurrentLevel = 9 }, [], 3));
        Assert.Equal((2, gems - 2), (safehouse.Level, _bo.Count("HardCurrency")));

        _bo.Give("HardCurrency", 100);
        _region.Executing = command => _bo.Player.GetItem("HardCurrency")!.SetAmount(1);
        _region.Run(_bo, new UpgradeSafehouseWithHCCommand(_bo.Player, _region.Id, new() { Id = safehouse.Id, Level = 2 }, [], 3));
        Assert.Equal((3, 0), (safehouse.Level, _bo.Count("HardCurrency")));
    }

    [Fact]
    public void The_greater_id_governs_among_equals()
    {
        var safehouse = new SafehouseModel { Level = 2 };
        foreach (var number in new[] { 1, 3, 2 })
            safehouse.Contribute(new Guid(number, 0, 0, new byte[8]), 1, new() { Amount = [new() { Level = 1, Amount = 4 }] }, 0, 0);
        Assert.Equal(3, BitConverter.ToInt32(safehouse.GetHighestTotalContributor()!.PlayerId.ToByteArray()));
        Assert.Null(safehouse.GetHighestCurrentContributor());
        Assert.False(safehouse.GetPlayerBecomesGovernorWithAddedContribution(default, 4));
        Assert.True(safehouse.GetPlayerBecomesGovernorWithAddedContribution(default, 5));
    }

    [Fact]
    public void Without_shared_regions_nothing_is_taken()
    {
        _ada.Ged.FeatureUnlocks!.Add(new() { Id = "SharedRegionsEnabled" });
        _ada.Ged.Initialize();
        foreach (var id in new[] { Token, "BaitEasy", "Rescuee" })
            _ada.Give(id, 1);
        var state = _ada.State();
        var safehouse = new SafehouseModel { Id = "1", ItemId = Token, Level = 1 };
        foreach (var command in new ModelCommand[]
        {
            new BuildSafehouseToRegionCommand(_ada.Player, _region.Id, 60, 25, Token, false),
            new BuildBaitToRegionCommand(_ada.Player, _region.Id, 1, 60, 25, "BaitEasy", false),
            new LeaveRescueesCommand(_ada.Player, _region.Id, safehouse, []),
            new UpgradeSafehouseWithHCCommand(_ada.Player, _region.Id, safehouse, [], 2),
        })
            _region.Run(_ada, command);
        Assert.Equal(state, _ada.State());
        Assert.Empty(_region.Model.Safehouses);
    }

    private SafehouseModel Build(TestGame game, double latitude)
    {
        game.Give(Token, 1);
        _region.Run(game, new BuildSafehouseToRegionCommand(game.Player, _region.Id, latitude, 25, Token, false));
        return _region.Model.Safehouses[^1];
    }

    private void Leave(TestGame game, SafehouseModel safehouse, int given, int left)
    {
        if (given > 0)
            game.Give("Rescuee", given);
        var held = game.Count("Rescuee");
        // Everybody's thanks are to go to the sender, but the house knows better.
        _region.Run(game, new LeaveRescueesCommand(game.Player, _region.Id, safehouse, [.. new[] { _ada, _bo, _ada }.Select(
            player => new PlayerInbox(player.Player.Info!.PlayerId, game.Player.InboxId))]));
        Assert.Equal(left, held - game.Count("Rescuee"));
        Assert.Equal(GachaSource.LeaveRescuees, game.Player.AwardedRewards[^1].Source);
    }

    private int Thanks(TestGame game) => Assert.Single(_region.GetInbox(game).SafehouseRewards).Amount;
}
