namespace Ashmere.Model.Tests;

public sealed class FreeRoamTests
{
    private readonly TestGame _game = TestGame.Start();

    private PlayerModel Player => _game.Player;

    [Theory]
    [InlineData(0, 600000)]
    [InlineData(1, 630000)]
    public void Fuel_buys_time_to_move_and_then_to_stay(int perks, long movementTime)
    {
        if (perks > 0)
            _game.Give("PerkRoam", perks);
        Start();
        Assert.Equal(0, _game.Count("FreeRoamFuel"));
        Assert.Equal(
            (movementTime, 120000), (Player.GetFreeRoamMovementTotalTime(), Player.GetFreeRoamGraceTimeTotalTime()));

        var end = _game.Time + movementTime;
        Assert.True(Player.IsFreeRoamMovementAllowed(end) && !Player.IsFreeRoamMovementAllowed(end + 1));
        Assert.True(Player.IsFreeRoamExtensionActive(end + 120000) && !Player.IsFreeRoamTimeValid(end + 120001));

        _game.Time = end + 1;
        _game.Run(new UpdateFreeRoamLastLocationCommand(Player, 60.2, 24.9, true));
        Assert.False(Player.IsFreeRoamLocationUpdateRequired(new GeoCoordinates(24.9, 60.2), 5));
        Assert.True(Player.IsFreeRoamLocationUpdateRequired(new GeoCoordinates(24.9, 60.201), 5));
    }

    [Fact]
    public void Fuel_is_only_burnt_when_the_avatar_can_not_move()
    {
        Start();
        var end = Player.FreeRoamEndedTimestamp;
        _game.Time = end;
        Start();
        Assert.Equal((1, end), (_game.Count("FreeRoamFuel"), Player.FreeRoamEndedTimestamp));

        _game.Time++;
        _game.Run(new StartFreeRoamCommand(Player));
        Assert.Equal((0, _game.Time + 600000), (_game.Count("FreeRoamFuel"), Player.FreeRoamEndedTimestamp));
    }

    [Theory]
    [InlineData(-1000, 0)]
    [InlineData(1000, 0)]
    [InlineData(0, 1)]
    public void Only_a_wrong_clock_gives_the_time_back_that_it_has_ended(int wrongDays, int burnt)
    {
        Start();
        var (now, end) = (_game.Time + 1000, Player.FreeRoamEndedTimestamp);
        _game.Time = now + wrongDays * TestData.DayMs;
        _game.Run(new StopFreeRoamCommand(Player));
        _game.Time = now;
        Start();
        Assert.Equal((1 - burnt, burnt == 0), (_game.Count("FreeRoamFuel"), Player.FreeRoamEndedTimestamp == end));
        Assert.True(Player.IsFreeRoaming);
    }

    [Fact]
    public void A_pause_gives_back_all_of_its_time_even_when_asked_for_twice()
    {
        Start();
        var end = Player.FreeRoamEndedTimestamp;
        _game.Run(new PauseFreeRoamCommand(Player));
        _game.Time += 700000;
        _game.Run(new PauseFreeRoamCommand(Player));
        Assert.Equal(600000, Player.GetFreeRoamMovementTimeLeft(_game.Time, false));
        _game.Time += 10000;
        _game.Run(new ResumeFreeRoamCommand(Player, true));
        _game.Run(new ResumeFreeRoamCommand(Player, true));

        Assert.Equal(end + 710000, Player.FreeRoamEndedTimestamp);
        Assert.True(Player.IsFreeRoamMovementAllowed(_game.Time));
    }

    [Fact]
    public void Only_tutorials_pause()
    {
        Start();
        Player.StoryProgress.SetActiveChapter("None");
        _game.Run(new PauseFreeRoamCommand(Player));
        Assert.False(Player.IsFreeRoamPaused);
    }

    private void Start()
    {
        _game.Give("FreeRoamFuel", 1);
        _game.Run(new StartFreeRoamCommand(Player));
    }
}
