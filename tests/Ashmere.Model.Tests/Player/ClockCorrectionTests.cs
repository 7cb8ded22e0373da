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
}
