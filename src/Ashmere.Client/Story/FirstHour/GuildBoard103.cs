namespace Ashmere.StoryEngine;

using Ashmere.GuildQuest;
using Ashmere.States;

/// <summary>Back at the board: what the fights have brought the guild, and what the guild pays for it.</summary>
public sealed class GuildBoard103 : BoardChapter
{
    private bool _playerWillLevelUp = true, _isAboutBoard;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.MasterTopHudUI => !_playerWillLevelUp,
        GameFeature.AllowInspectorEnter => false,
        _ => base.IsEnabled(feature),
    };

    public override object? GetRigParameter(RiggedFeature feature) => feature switch
    {
        RiggedFeature.ChallengeEndOverlayDisabled => true,
        RiggedFeature.DisableItemDetailsForRewards => false,
        // What a square tells would take the place of the board's reward.
        RiggedFeature.QuestBoardCompleteTaskStepInProgress when _isAboutBoard => true,
        _ => null,
    };

    public override void Event(GameEvent e, object? parameters)
    {
        if (e is not (GameEvent.LevelUpPopupOpened or GameEvent.LevelUpPopupClosed) || parameters is not ushort level)
            return;
        _playerWillLevelUp = e == GameEvent.LevelUpPopupOpened;
        if (level == 3)
            Record(_playerWillLevelUp ? FTUEAnalyticsSteps.LevelUpLevel3 : FTUEAnalyticsSteps.Level3Reward);
    }

    protected override IEnumerator Script()
    {
        (_playerWillLevelUp, _isAboutBoard) = (true, false);
        StopPointing();
        Story.MarkCheckpoint(Checkpoint.GuildBoardProgressContextTutorialStarted);
        yield return null;
        do
        {
            // Whoever has a new level celebrated comes back by himself.
            if (HasBoard && !IsAtBoard)
                yield return While(() => !IsAtBoard, LeadToBoard());
            StopPointing();
            yield return WhileAtBoard(Collect());
        }
        while (HasBoard && !IsAtBoard && Story.GlobalState!.GuildQuestController.ClaimableCount > 0);

        // Whoever has nothing to collect has learned it all the same.
        Story.MarkCheckpoint(Checkpoint.GuildBoardTutorialCompleted);
        var isAtBoard = StateManager.Instance.CurrentState is QuestViewState;
        Story.BeginChapter<TutorialEndLoop>();
        if (!isAtBoard)
            yield break;
        Say("FTUE.Location_Permission_101.Intro", below: BelowFirstRow);
        PointAt(HighlightTarget.MapTab);
        Record(FTUEAnalyticsSteps.Guildboard103MapHinted);
    }

    private IEnumerator LeadToBoard()
    {
        yield return UntilMapIsInteractive();
        yield return PointAtSoon(HighlightTarget.EventsTab);
        Record(FTUEAnalyticsSteps.Guildboard103Hint);
        yield return Until((e, parameters) => e == GameEvent.PopupOpened && parameters is QuestPopup, StopPointing);
        yield return GoToBoard();
    }

    private IEnumerator Collect()
    {
        var board = Story.GlobalState!.GuildQuestController;
        // The squares come with the next frame.
        yield return null;
        yield return null;
        if (PopupManager.Instance.GetFromCache<QuestPopup>()?.RewardTaskSelectedForTutorial is { } chest && board.IsCompleted(chest, 0)
            && PointAt(HighlightTarget.InProgressGuildQuestRewardTask))
        {
            Say("FTUE.GuildBoard_103.Gacha_Claim", below: BelowFirstRow);
            Record(FTUEAnalyticsSteps.Guildboard103GachaHint);
            yield return Until(GameEvent.RewardPopupOpened, StopPointing);
            StopTalking();
            Record(FTUEAnalyticsSteps.Guildboard103GachaClaim);
            yield return Until(GameEvent.RewardPopupClosed);
        }

        if (Story.FindTrackable(HighlightTarget.ClaimGuildQuestReward) == null)
            yield break;
        _isAboutBoard = true;
        Say("FTUE.GuildBoard_103.Board_Claim", below: BelowFirstRow);
        PointAt(HighlightTarget.ClaimGuildQuestReward);
        Record(FTUEAnalyticsSteps.Guildboard103BoardClaimHint);
        yield return Until(GameEvent.QuestBoardRewardClaimed, StopPointing);
        StopTalking();
        Record(FTUEAnalyticsSteps.Guildboard103BoardBoardClaim);
        yield return Until(GameEvent.RewardPopupClosed);
        Record(FTUEAnalyticsSteps.Guildboard103BoardClaimReward);
    }
}
