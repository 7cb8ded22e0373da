/*
 * Wakes the guild controller, hides the currencies and survivors at the top and opens the social
 * widget. Exit reports the closing to the story, refreshes the chat button and brings the top
 * back.
 */
namespace Ashmere.States;

/// <summary>The player is with his guild, or looks for one.</summary>
public sealed class SocialViewState : MapScreenState
{
    protected internal override IEnumerator OnEnter()
    {
        GlobalState.GuildController.Wake();
        ShowTop(currencies: false, survivors: false);
        Show<SocialWidget>(PopupManager.OpenFlags.Default, _ => { });
        // Taken without a check, so the controller must exist before this state is entered.
        var players = GlobalState.PlayerInfoController!;
        // Nobody talks to a number.
        if (!players.HasPlayerChangedName())
            Open<EnterNamePopup>(OnTop, popup => popup.Init(players));
        yield break;
    }

    protected internal override IEnumerator OnExit()
    {
        Leave();
        StoryManager.Instance.Event(GameEvent.SocialWidgetClosed, null);
        GlobalState.GuildController.RefreshChatButton();
        ShowTop(currencies: true, survivors: true);
        PopupManager.Instance.CloseAll();
        yield break;
    }
}
