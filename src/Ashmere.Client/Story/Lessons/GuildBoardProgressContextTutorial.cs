namespace Ashmere.StoryEngine;

/// <summary>One board is done, and others follow: how they make a tier, a week and a season.</summary>
public sealed class GuildBoardProgressContextTutorial : GuildBoardContextTutorial
{
    private static readonly (string Words, HighlightTarget Target)[] s_steps =
    [
        ("ProgressedBoard", HighlightTarget.GuildQuestBoardCounter), ("TierRules", HighlightTarget.GuildQuestBoardCounter),
        ("Timer", HighlightTarget.GuildQuestTimer), ("WeekCounter", HighlightTarget.GuildQuestWeekCounter),
    ];

    protected override ReadOnlySpan<GameFeature> Closed => [GameFeature.NavigateToPlayerProfile, GameFeature.RallyFlag];

    public override object? GetRigParameter(RiggedFeature feature) =>
        feature is RiggedFeature.ChallengeEndOverlayDisabled or RiggedFeature.CustomLowerUIDimmerEnabled ? true : null;

    protected override IEnumerator Script()
    {
        IsAborted = false;
        yield return null;
        foreach ((var words, var target) in s_steps)
        {
            if (IsAborted)
                break;
            // What is told of stands in the head of the page.
            Feed(proceedArrow: true, feed =>
            {
                feed.SetPromptAnchor(TutorialMessageAnchorTarget.QuestBoardMiddleAnchor);
                feed.VosselOnRadio(Text("Tutorial.GuildBoardProgressContext." + words), useProceedArrow: true, disableDimmer: true);
            });
            PointAt(target, TutorialHighlightType.Rectangle);
            yield return Until(GameEvent.AdvanceSequence);
        }

        if (!IsAborted)
            Story.MarkCheckpoint(Checkpoint.GuildBoardProgressContextTutorialCompleted);
        End();
    }
}
