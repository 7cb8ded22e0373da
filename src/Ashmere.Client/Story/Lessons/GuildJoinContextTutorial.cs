namespace Ashmere.StoryEngine;

/// <summary>A guild is proposed in the chat.</summary>
public sealed class GuildJoinContextTutorial : ContextTutorial
{
    private bool _abortTutorial, _guildJoinDone, _isInChatState, _isEnteringName, _hideTopHUD = true;

    public override bool IsEnabled(GameFeature feature) => feature switch
    {
        GameFeature.NavigateToPvp => false,
        GameFeature.MasterTopHudUI or GameFeature.RallyFlag => !_hideTopHUD,
        _ => IsUnlocked(feature),
    };

    public override void Event(GameEvent e, object? parameters)
    {
        if (e is not (GameEvent.AbortContextTutorial or GameEvent.SocialWidgetClosed))
            return;
        (_abortTutorial, _hideTopHUD) = (true, false);
        Waiting.Advance();
    }

    protected override IEnumerator Script()
    {
        (_abortTutorial, _guildJoinDone, _isInChatState, _isEnteringName, _hideTopHUD) = (false, false, true, false, true);
        while (!_guildJoinDone && !_abortTutorial)
        {
            if (_isInChatState && !_isEnteringName)
                PointAt(HighlightTarget.JoinGuildButton);
            else
                StopPointing();
            yield return Until((e, _) => Follow(e));
        }

        if (!_abortTutorial)
            Story.MarkCheckpoint(Checkpoint.GuildJoinTutorialCompleted);
        StopPointing();
        Story.EndOfStory(true);
        if (!_abortTutorial)
            PopupManager.Instance.Get<MainHUD>(hud => hud.ToggleTopHUD(showCurrencies: false, showSurvivorCounter: false, isPvp: false));
    }

    /// <summary>Whether that changes what to point at.</summary>
    private bool Follow(GameEvent e)
    {
        switch (e)
        {
            case GameEvent.GuildJoinButtonTapped or GameEvent.GuildRequestJoinButtonTapped:
                return _guildJoinDone = true;
            case GameEvent.SocialWidgetChatModeEntered or GameEvent.SocialWidgetChatModeExited:
                _isInChatState = e == GameEvent.SocialWidgetChatModeEntered;
                return true;
            case GameEvent.EnterNamePopupOpened or GameEvent.EnterNamePopupClosed:
                _isEnteringName = e == GameEvent.EnterNamePopupOpened;
                return true;
            default:
                return false;
        }
    }
}
