using System.Collections;
using Ashmere.Model;
using Ashmere.Model.Content;

namespace Ashmere.StoryEngine;

/// <summary>What a task is, and how to be paid for it.</summary>
public sealed class GuildBoard102 : BoardChapter
{
    public override bool IsEnabled(GameFeature feature) => feature != GameFeature.NavigateToEvents && base.IsEnabled(feature);

    public override object? GetRigParameter(RiggedFeature feature) => feature is RiggedFeature.ChallengeEndOverlayDisabled or RiggedFeature.StartupStateQuests ? true : null;

    protected override IEnumerator Script()
    {
        yield return null;
        Story.MarkCheckpoint(Checkpoint.GuildBoardTasksContextTutorialCompleted);
        Story.BeginChapter<Map101>();
    }
}
