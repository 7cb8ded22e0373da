namespace Ashmere.StoryEngine;

/// <summary>Brings the player to the harbour, and introduces the lamplighters with their board.</summary>
public sealed class GuildBoard101 : BoardChapter
{
    public override bool IsEnabled(GameFeature feature) => feature is not (GameFeature.NavigateToEvents or GameFeature.CanClaimTask) && base.IsEnabled(feature);

    public override object? GetRigParameter(RiggedFeature feature) =>
        feature is RiggedFeature.ChallengeEndOverlayDisabled or RiggedFeature.StartupStateQuests ? true : null;

    protected override void Prepare()
    {
        Execute(new MoveToFakeLocationCommand(Player, Ged.Instance.GetFTUEConfig<string>("FTUE.Map101_LocationId")));
        Story.GlobalState!.LocationService.MoveToFakeLocation(Player.CurrentlyVisitedFakeLocationId!);
    }

    protected override IEnumerator Script()
    {
        yield return GoToBoard();
        if (!Story.IsCheckpointPassed(Checkpoint.GuildBoardTasksContextTutorialIntroCompleted))
        {
            yield return WhileAtBoard(Introduce());
            Story.MarkCheckpoint(Checkpoint.GuildBoardTasksContextTutorialIntroCompleted);
        }

        Story.BeginChapter<FirstTimeAvatar>();
    }

    private IEnumerator Introduce()
    {
        var board = PopupManager.Instance.GetFromCache<QuestPopup>()!;
        board.Light(QuestTaskFace.Done);
        Say("FTUE.GuildBoard_101.Intro", proceedArrow: true, below: BelowSquares);
        Record(FTUEAnalyticsSteps.Guildboard101Intro);
        yield return Until(GameEvent.AdvanceSequence);
        board.LightChest();
        Say("FTUE.GuildBoard_101.Chest", proceedArrow: true, below: BelowSquares);
        yield return Until(GameEvent.AdvanceSequence);
        // What nobody has done yet is the player's.
        board.Light(QuestTaskFace.Claimable, QuestTaskFace.Open);
        Say("FTUE.Avatar_101.Heads_Up", proceedArrow: true, below: BelowSquares);
        yield return Until(GameEvent.AdvanceSequence);
        board.SelectNone();
    }
}
