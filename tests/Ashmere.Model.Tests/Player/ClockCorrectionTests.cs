namespace Ashmere.Model.Tests;

using Ashmere.Model.Content;

public sealed class ClockCorrectionTests
{
    private readonly TestGame _game = TestGame.Start(ged =>
        ged.PlayerLevel!.ForEach(level => level.FatigueCooldownMinutes = 30));

    [Fact]
    public void What_a_clock_that_was_ahead_has_noted_counts_as_noted_now()
    {
        var (player, now) = (_game.Player, _game.Time + 1000);
        var ahead = now + 365 * TestData.DayMs;
        player.EnergyRegeneratedTimestamp = ahead;
        player.Tournament.GetOrCreateData(0).TicketRegenerationTime = ahead;
        player.VideoShares.LastRewardTimeStamp = player.LastNameChangeTimestamp = ahead;
        player.Heroes.AddRange([new() { Id = "Ahead", FatiguedUntilUtcUnixMs = ahead }, new() { Id = "Tired", FatiguedUntilUtcUnixMs = now + 5 }]);

        _game.Time = now;
        _game.Run(new RefreshPlayerCommand(player, 0));

        Assert.Equal((now, now), (player.EnergyRegeneratedTimestamp, player.Tournament.Data.GetValueOrDefault(0)?.TicketRegenerationTime ?? now));
        Assert.Equal((now, now), (player.VideoShares.LastRewardTimeStamp, player.LastNameChangeTimestamp));
        Assert.Equal([now + 30 * 60_000, now + 5], player.Heroes.TakeLast(2).Select(hero => hero.FatiguedUntilUtcUnixMs));
    }

    [Theory]
    [InlineData(MissionType.Encounter, 2, 1)]
    // These have an end of their own, and stages that were won stay so.
    [InlineData(MissionType.Bait, 2, 13)]
    [InlineData(MissionType.InfestedSite, 1, 13)]
    public void A_place_that_was_cleared_while_the_clock_was_ahead_rests_as_long_as_always(MissionType type, int tier, int hours)
    {
        var (player, now) = (_game.Player, _game.Time);
        _game.Run(context =>
        {
            var mission = context.ModelService.Create<MissionModel>();
            mission.Initialize(
                "p1", now + 13 * TestMissions.HourMs, type, 0, 0, "Horde", 1, 1, 0, tier, tierCount: 1, DifficultyLevel.Easy, -1, null, null, false);
            mission.BegunTime = now + 12 * TestMissions.HourMs;
            player.VisitedMissions.Add("r/p1", mission);
        });
        _game.Run(new RefreshPlayerCommand(player, 0));
        Assert.Equal(now + hours * TestMissions.HourMs, player.VisitedMissions["r/p1"].ExpireTimeUtcUnixMs);
    }
}
