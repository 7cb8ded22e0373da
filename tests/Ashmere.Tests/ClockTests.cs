namespace Ashmere.Tests;

using Ashmere.Combat;
using Ashmere.Map;
using Ashmere.Map.Data;
using Ashmere.StoryEngine;

/// <summary>The device's clock may be set at any moment, and the device may sleep in the middle of anything.</summary>
public sealed class ClockTests : IDisposable
{
    private readonly GameRun _game = new();
    private readonly ScriptClock _clock;

    public ClockTests()
    {
        DeviceClock.Source = _clock = new ScriptClock(_game.World.Clock);
        _game.EnterMap(14);
    }

    private static PlayerModel Player => StoryManager.Instance.Player!;

    private static CommandPipeline Pipeline => StoryManager.Instance.Pipeline!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(-70_000, 0)]
    [InlineData(500, 0)]
    [InlineData(0, 8 * 3600)]
    public void A_fight_goes_on_and_the_map_after_it_has_the_right_time(int hoursTurned, int secondsSlept)
    {
        Play(ScriptFight.Open(["Encounter"]));
        var (session, fight, time) = (GameRun.States.GlobalState, _game.World.Find<CombatController>()!, Pipeline.Time);
        fight.Model.RegisterFirstShot(fight.GetTime(), Player.TalentEvents);
        // Whoever makes a last stand has a few seconds for it.
        fight.Model.ForcedEndTime = fight.GetTime() + 8000;
        _clock.Set(_clock.GetUtcNow().AddHours(hoursTurned));
        _game.World.Frame(secondsSlept);
        _game.Run(2);
        Assert.InRange(Pipeline.Time - time, 2000, 6000);
        Assert.Equal((session, false), (GameRun.States.GlobalState, fight.HasEnded));
        fight.Model.ForcedEndTime = long.MaxValue;
        Play(ScriptFight.Win(_game.World));
        var result = _game.Popup<MissionEndPopup>();
        Assert.True(result.IsVictory);
        Assert.Equal(session, GameRun.States.GlobalState);
        _game.Run(1);
        result.CloseButton.Clicked.Tell();
        _game.TakeReward();

        // Much there waits for a time, so a clock that was set back needs a new session.
        _game.Until(() => GameRun.IsOnMap && long.Abs(Pipeline.Time - _clock.GetUtcNow().ToUnixTimeMilliseconds()) < 1000);
        Assert.Equal(hoursTurned >= 0, session == GameRun.States.GlobalState);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void A_cup_s_stage_outlasts_a_long_sleep_and_a_clock_from_before_the_cup()
    {
        _clock.Set(new(2027, 1, 8, 13, 0, 0, TimeSpan.Zero));
        _game.Run(3);
        var cup = GameRun.States.GlobalState!.TournamentController;
        cup.InitLoadout(cup.Context);
        var tickets = Player.GetItemAmount("PvpTicket");
        Assert.True(cup.StartAttempt(cup.Context));
        _game.Until(() => GameRun.States.CurrentState is ShootingState);
        _game.World.Frame(3600);
        _clock.Set(new(2027, 1, 8, 9, 0, 0, TimeSpan.Zero));
        _game.Run(2);
        Play(ScriptFight.Win(_game.World));
        var result = _game.Popup<MissionEndPopup>();
        _game.Run(1);
        result.CloseButton.Clicked.Tell();
        _game.Until(() => GameRun.States.CurrentState is States.TournamentState);
        _game.Run(3);
        Assert.Equal((1, tickets - 1), (cup.GetAttemptStageIndex(cup.Context), Player.GetItemAmount("PvpTicket")));
        Assert.True(cup.StartAttempt(cup.Context));
        _game.Until(() => GameRun.States.CurrentState is ShootingState);
        Assert.Empty(_game.Problems);
    }

    [Fact]
    public void Who_is_about_to_fight_when_the_clock_is_set_back_still_does()
    {
        var marker = _game.FindMarker(MapMarkerType.Encounter);
        _game.GoTo(marker);
        var map = StoryManager.Instance.MapController!;
        _game.Until(() => map.MapInteractive);
        map.SelectMarker(marker);
        var sheet = _game.Popup<MapEncounterPopup>();
        var session = GameRun.States.GlobalState;
        _clock.Set(_clock.GetUtcNow().AddHours(-3));
        _game.Run(5);
        _game.Click(sheet.Owner.Find("FightButton")!);
        _game.Until(() => GameRun.States.CurrentState is ShootingState);
        Assert.Equal(session, GameRun.States.GlobalState);
        Assert.Empty(_game.Problems);
    }

    private void Play(System.Collections.IEnumerator steps)
    {
        var routine = _game.World.Routines.Start(null, steps);
        _game.Until(() => routine.Done, 240);
    }
}
