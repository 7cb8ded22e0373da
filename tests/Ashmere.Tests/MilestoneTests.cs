namespace Ashmere.Tests;

/// <summary>What outside services would hear, if there were any.</summary>
public sealed class MilestoneTests
{
    [Fact]
    public void Services_hear_the_milestones_in_order_and_none_before_the_terms_are_accepted()
    {
        using var game = new GameRun();
        DeviceClock.Source = new ScriptClock(game.World.Clock);
        var (writer, counter) = (new HeardMilestones(), new HeardMilestones());
        ExternalAnalytics.Current.Services[MeasuringServices.Leanplum] = writer;
        ExternalAnalytics.Current.Services[MeasuringServices.Adjust] = counter;
        game.Popup<AcceptTermsPopup>();
        ExternalAnalytics.SendEvent("too early", new Dictionary<string, object>());
        ExternalAnalytics.Current.FirstStartFailed("NoInternet", null);
        Assert.Empty(writer.Names);
        Assert.Empty(counter.Names);

        game.EnterMap();
        Play(ScriptFight.Open(["Encounter", "Pistol"]));
        Play(ScriptFight.Win(game.World));
        game.Popup<MissionEndPopup>();
        Assert.Equal(["tutorial_completed", "on_map_triggered", "battle_completed", "first_combat_completed"], writer.Names);
        // The one service knows them by tokens.
        Assert.Equal(["s7bkwy", "h2kv9x", "k7pbdu"], counter.Names);
        Assert.Empty(game.Problems);

        void Play(System.Collections.IEnumerator steps)
        {
            var routine = game.World.Routines.Start(null, steps);
            game.Until(() => routine.Done, seconds: 240);
        }
    }
}
