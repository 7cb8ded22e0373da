namespace Ashmere.StoryEngine;

using Ashmere.GuildQuest;

/// <summary>Why nothing counts on the guild's board for now, and when the next one opens.</summary>
public sealed class GuildReminderContextTutorial : ContextTutorial
{
    protected override ReadOnlySpan<GameFeature> Closed =>
    [
        GameFeature.NavigateToChat, GameFeature.NavigateToCollection, GameFeature.NavigateToMap, GameFeature.NavigateToShop, GameFeature.NavigateToPlayerProfile,
        GameFeature.NavigateToConsumablesInventory, GameFeature.SuggestMission, GameFeature.FarhavenButtonActive, GameFeature.RallyFlagButtonActive,
    ];

    protected override IEnumerator Script()
    {
        var board = Story.GlobalState!.GuildQuestController;
        var speaker = Ged.Instance.GetConfig<string>("Tutorial.GuildReminder.TalkingHeadId");
        Say("GuildReminderContextTutorial.Intro", proceedArrow: true, speaker);
        yield return Until(GameEvent.AdvanceSequence);
        if (!board.IsRunning())
        {
            Say("GuildReminderContextTutorial.BoardOpening", proceedArrow: true, speaker, values: board.GetTimeToNextStart());
            yield return Until(GameEvent.AdvanceSequence);
        }

        Story.MarkCheckpoint(Checkpoint.GuildReminderCompleted);
        End();
    }
}
