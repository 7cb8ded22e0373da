namespace Ashmere.StoryEngine;

using Ashmere.States;

/// <summary>
/// What the lessons at the guild's board have in common: nothing but the map leads away from it. Its squares come from the
/// backend, and the first hour never waits long for them: without a board it goes on without these lessons.
/// </summary>
public abstract class BoardChapter : ScriptedChapter
{
    /// <summary>Where words leave the first row free, in which lessons mostly find what they are about.</summary>
    public const float BelowFirstRow = 640;

    /// <summary>Where words leave all squares free, as long as the page has no foot.</summary>
    protected const float BelowSquares = 1120;

    private const float Patience = 6;

    /// <summary>Nobody can join another guild than the lamplighters so early.</summary>
    public static bool HasBoard => Player.GuildId != Guid.Empty;

    /// <summary>The player looks at the lamplighters' board, or at what it has given him.</summary>
    protected static bool IsAtBoard => StateManager.Instance.CurrentState is QuestViewState && Story.GlobalState is { } session
        && session.GuildController.IsTutorialGuild() && session.GuildQuestController.GuildQuest != null
        && PopupManager.Instance.GetFromCache<QuestPopup>() is { ContentReady: true };

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        // Whoever is elsewhere has to come back.
        GameFeature.NavigateToMap => StateManager.Instance.CurrentState is not (QuestViewState or MapViewState) && IsUnlocked(feature),
        GameFeature.NavigateToChat or GameFeature.NavigateToCollection or GameFeature.NavigateToShop or GameFeature.NavigateToPlayerProfile
            or GameFeature.NavigateToConsumablesInventory or GameFeature.SuggestMission or GameFeature.FarhavenButtonActive or GameFeature.RallyFlagButtonActive => false,
        _ => IsUnlocked(feature),
    };

    /// <summary>From the map to the board, if there is one.</summary>
    protected static IEnumerator GoToBoard()
    {
        for (float waited = 0; HasBoard && !IsAtBoard && waited < Patience;)
        {
            if (IsMapInteractive())
                StateManager.Instance.ApplyStateTransition("quests");
            yield return null;
            // What the game itself loads isn't the board's fault.
            if (StateManager.Instance.CurrentState is QuestViewState)
                waited += World.Current.Clock.UnscaledDelta;
        }
    }

    /// <summary>Whoever leaves the board has had enough of it, and the story goes on.</summary>
    protected IEnumerator WhileAtBoard(IEnumerator lesson)
    {
        yield return While(() => IsAtBoard, lesson);
        StopPointing();
        StopTalking();
    }
}
