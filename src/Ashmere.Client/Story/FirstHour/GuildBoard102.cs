namespace Ashmere.StoryEngine;

using Ashmere.States;

/// <summary>What a task is, and how to be paid for it.</summary>
public sealed class GuildBoard102 : BoardChapter
{
    private RiggedFeature? _step;

    public override bool IsEnabled(GameFeature feature) => feature != GameFeature.NavigateToEvents && base.IsEnabled(feature);

    public override object? GetRigParameter(RiggedFeature feature) =>
        feature is RiggedFeature.ChallengeEndOverlayDisabled or RiggedFeature.StartupStateQuests || feature == _step ? true : null;

    public override void Event(GameEvent e, object? parameters)
    {
        if (e == GameEvent.GuildBoardTaskClaimed && !Story.IsCheckpointPassed(Checkpoint.GuildBoardTasksContextTutorialTaskInProgressCompleted))
            Story.MarkCheckpoint(Checkpoint.GuildBoardTasksContextTutorialTaskInProgressCompleted);
    }

    protected override IEnumerator Script()
    {
        yield return null;
        yield return GoToBoard();
        yield return WhileAtBoard(Explain());
        _step = null;
        Story.MarkCheckpoint(Checkpoint.GuildBoardTasksContextTutorialCompleted);
        Record(FTUEAnalyticsSteps.Chapter2Intro);
        var isAtBoard = StateManager.Instance.CurrentState is QuestViewState;
        Story.BeginChapter<Map101>();
        // This lesson kept the way out to itself.
        if (isAtBoard)
            MapHUD.ToggleMapButton();
    }

    private IEnumerator Explain()
    {
        // The squares come with the next frame.
        yield return null;
        yield return null;
        var board = Story.GlobalState!.GuildQuestController;
        _step = RiggedFeature.QuestBoardCompleteTaskStepInProgress;
        if (board.HasAnyTaskClaimingPending() && PointAt(HighlightTarget.CompleteGuildQuestTask))
        {
            Say("FTUE.Guildboard_102.Intro", below: BelowSquares);
            yield return Until(GameEvent.GuildBoardTaskClaimed, () => Record(FTUEAnalyticsSteps.Guildboard102Reward));
        }

        _step = RiggedFeature.QuestBoardInCompleteTaskStepInProgress;
        if (board.GetAllUnfinishedTasksOnCurrentBoard().Count > 0 && PointAt(HighlightTarget.InProgressGuildQuestTask))
        {
            Say("FTUE.Guildboard_102.TaskHint", below: BelowSquares);
            yield return Until(GameEvent.GuildBoardTaskClicked);
            yield return null;
            yield return ExplainTask(HighlightTarget.TaskDescription, "FTUE.Guildboard_102.TaskExplanation_01", FTUEAnalyticsSteps.Guildboard102TaskExplanationExplanation01);
            yield return ExplainTask(HighlightTarget.TaskProgress, "FTUE.Guildboard_102.TaskExplanation_02", FTUEAnalyticsSteps.Guildboard102TaskExplanation02);
        }

        Say("FTUE.Guildboard_102.MapHint", below: BelowFirstRow);
        PointAt(HighlightTarget.MapTab);
        Story.Highlight?.SetInteractive();
        Record(FTUEAnalyticsSteps.Guildboard102MapHint);
        yield return Until(GameEvent.HighlightTap, () => Record(FTUEAnalyticsSteps.MapStarted));
    }

    private WaitStoryEvent ExplainTask(HighlightTarget part, string words, FTUEAnalyticsSteps step)
    {
        PointAt(part, TutorialHighlightType.Rectangle);
        Say(words, proceedArrow: true, below: BelowFirstRow);
        Record(step);
        return Until(GameEvent.AdvanceSequence);
    }
}
