namespace Ashmere.Tests;

using Ashmere.StoryEngine;

public sealed class LessonTests : IDisposable
{
    private readonly GameRun _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_the_player_has_done_by_himself_no_lesson_shows_him()
    {
        _game.EnterMap(12);
        BuildConfiguration.Active.DisableContextualTutorial = false;
        var checkpoints = GameRun.States.GlobalState!.Player!.Checkpoints;
        string[] lessons = [Checkpoint.HeroChangeTutorialCompleted, Checkpoint.JoinedGuildBoardTasksContextTutorialCompleted, Checkpoint.SafehouseReachableTutorialCompleted];
        foreach (var lesson in lessons)
            checkpoints.Checkpoints.Remove(lesson);

        StoryManager.Instance.Event(GameEvent.WeaponHeroChange, "Nettle");
        Assert.DoesNotContain(lessons, checkpoints.IsPassed);
        for (var i = 0; i < 3; i++)
        {
            StoryManager.Instance.Event(GameEvent.WeaponHeroChange, "HeroPiet");
            StoryManager.Instance.Event(GameEvent.GuildBoardTaskClaimed, null);
            StoryManager.Instance.Event(GameEvent.LeaveRescuees, null);
        }

        // That of bringing survivors home comes twice.
        Assert.Equal([1, 1, 2], lessons.Select(checkpoints.GetAmountPassed));
        Assert.Empty(_game.Problems);
    }
}
