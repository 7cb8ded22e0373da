namespace Ashmere.StoryEngine;

/// <summary>What there is on a board. A step for which the board has no example waits for another day.</summary>
public sealed class GuildBoardTasksContextTutorial : GuildBoardContextTutorial
{
    private static readonly (RiggedFeature Rig, HighlightTarget Target, string Words, string Checkpoint)[] s_steps =
    [
        (
            RiggedFeature.QuestBoardInCompleteTaskStepInProgress, HighlightTarget.InProgressGuildQuestTask, "TaskInProgress",
            Checkpoint.GuildBoardTasksContextTutorialTaskInProgressCompleted),
        (
            RiggedFeature.QuestBoardCompleteTaskStepInProgress, HighlightTarget.CompleteGuildQuestTask, "TaskComplete",
            Checkpoint.GuildBoardTasksContextTutorialTaskCompleteCompleted),
        (
            RiggedFeature.QuestBoardRewardTaskStepInProgress, HighlightTarget.InProgressGuildQuestRewardTask, "RewardTaskInfo",
            Checkpoint.GuildBoardTasksContextTutorialRewardTaskInProgressCompleted),
    ];

    private RiggedFeature? _step;

    protected override ReadOnlySpan<GameFeature> Closed =>
    [
        GameFeature.NavigateToChat, GameFeature.NavigateToCollection, GameFeature.NavigateToMap, GameFeature.NavigateToEvents, GameFeature.NavigateToShop,
        GameFeature.NavigateToPlayerProfile, GameFeature.NavigateToPvp, GameFeature.NavigateToConsumablesInventory, GameFeature.FarhavenButtonActive,
        GameFeature.RallyFlagButtonActive, GameFeature.RallyFlag,
    ];

    public override object? GetRigParameter(RiggedFeature feature) =>
        feature is RiggedFeature.ChallengeEndOverlayDisabled or RiggedFeature.CustomUpperUIDimmerEnabled || feature == _step ? true : null;

    protected override IEnumerator Script()
    {
        (IsAborted, _step) = (false, null);
        yield return null;
        if (IsMissing(Checkpoint.GuildBoardTasksContextTutorialIntroCompleted))
            yield return Tell("Intro", Checkpoint.GuildBoardTasksContextTutorialIntroCompleted);
        foreach ((var rig, var target, var words, var checkpoint) in s_steps)
        {
            if (!IsMissing(checkpoint) || !PointAt(target))
                continue;
            _step = rig;
            // What a chest waits for also lies in its column.
            Explain("Tutorial.GuildBoardContext." + words, proceedArrow: false, BoardChapter.BelowFirstRow, target);
            yield return Until((e, _) => e is GameEvent.GuildBoardTaskClicked or GameEvent.GuildBoardTaskClaimed);
            StopPointing();
            StopTalking();
            Pass(checkpoint);
            // What has opened wants to be read. A dark board without a word looks as if the game hung.
            if (!IsAborted && PopupManager.Instance.GetFromCache<QuestPopup>() is { IsTaskExplained: true } board)
            {
                Explain("Tutorial.GuildBoardContext." + words, proceedArrow: true, BoardChapter.BelowFirstRow, target);
                yield return Until((e, _) => e is GameEvent.AdvanceSequence or GameEvent.GuildBoardTaskClicked or GameEvent.GuildBoardTooltipClosed);
                StopTalking();
                board.SelectNone();
            }

            _step = null;
        }

        _step = RiggedFeature.QuestBoardCompletionRewardStepInProgress;
        if (IsMissing(Checkpoint.GuildBoardTasksContextTutorialCompletionRewardCompleted))
            yield return Tell("CompletionReward", Checkpoint.GuildBoardTasksContextTutorialCompletionRewardCompleted);
        if (Story.IsCheckpointPassed(Checkpoint.GuildBoardTasksContextTutorialCompletionRewardCompleted)
            && Array.TrueForAll(s_steps, step => Story.IsCheckpointPassed(step.Checkpoint)))
            Story.MarkCheckpoint(Checkpoint.JoinedGuildBoardTasksContextTutorialCompleted);
        End();
    }

    private bool IsMissing(string checkpoint) => !IsAborted && !Story.IsCheckpointPassed(checkpoint);

    private void Pass(string checkpoint)
    {
        if (IsMissing(checkpoint))
            Story.MarkCheckpoint(checkpoint);
    }

    private IEnumerator Tell(string words, string checkpoint)
    {
        SayOnRadio("Tutorial.GuildBoardContext." + words);
        yield return Until((e, _) => e is GameEvent.AdvanceSequence or GameEvent.GuildBoardTaskClicked);
        Pass(checkpoint);
    }
}
