namespace Ashmere.StoryEngine;

using Ashmere.States;
using Korvane.Sdk.UX.Globalization;

/// <summary>
/// Whatever a lesson lays over the screens: words, and a hand that points or shows a gesture. All of it steps aside while
/// something else has the player's eyes, comes back after, and ends with its lesson, however that ends.
/// </summary>
public sealed class LessonGuide(StoryManager story)
{
    private const double SecondsToLoad = 0.5, SecondsToAppear = 1;

    private readonly List<PopupBase> _newcomers = [];
    private readonly List<UiRect> _hands = [];
    private Action<TopFeed>? _words;
    private bool _isOverWhenRead, _isSilent, _isInFight, _isAboutFight;
    private SceneObject? _gesture, _gestureTemplate;
    private List<UiRect> _gestureHands = [];
    private double _begin, _posted;

    /// <summary>
    /// A screen that came after the words is about something else. Where a hand points, that tells better, but words that a tap
    /// leads on from must not wait for something that may never come back.
    /// </summary>
    private bool MustBeSilent => _isInFight != _isAboutFight || PopupManager.Instance.GetFromCache<CombatHUD>() is { PauseIndicator.ActiveInHierarchy: true }
        || PopupManager.Instance.GetFromCache<StashPopup>() is { HasCardsToTake: true }
        // All gestures are for the map, and no menu that lies over it.
        || (_gesture != null && (StateManager.Instance.CurrentState is not MapViewState || story.MapController?.IsMenuOpen() == true))
        || (!_isOverWhenRead && story.Highlight is { AtWork: true } hand && hand.LastSeen > _begin - TutorialHighlight.SecondsOfGrace
            ? hand.IsAway && (_isInFight || !hand.IsBesideTarget) : IsNewcomerBehind);

    /// <summary>The player can see what his lesson wants.</summary>
    public bool IsGuiding => (_words != null && !_isSilent) || _gesture is { ActiveInHierarchy: true } || story.Highlight is { IsShown: true };

    /// <summary>A popup that came later lies where the words stand.</summary>
    private bool IsNewcomerBehind =>
        _newcomers.Count > 0 && PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed is { } feed && feed.Owner.GetAbove<Canvas>() is { } canvas
        // What only keeps fingers off hides nothing.
        && World.Current.Use<InputService>().UnderComments(canvas.WorldToScreen(feed.Transform.Position)) is { } behind && behind.Get<UiHitArea>() == null
        && behind.GetAbove<PopupBase>() is { } popup && _newcomers.Contains(popup);

    /// <param name="words">Puts them into the feed, each time anew.</param>
    /// <param name="isOverWhenRead">A tap leads on. Other words stay until somebody has done what they say.</param>
    public void Say(Action<TopFeed> words, bool isOverWhenRead)
    {
        (_words, _isOverWhenRead, _isSilent) = (words, isOverWhenRead, false);
        BeAboutThis();
        Post();
    }

    /// <summary>The first lessons leave much closed that opens for good in the player's own town.</summary>
    public static bool IsBeforeTown => StoryManager.Instance is { } story && story.HasOngoingTutorial() && !story.ShouldHaveAccessToDeviceLocation();

    /// <summary>Parts of the game that only the player's own town has, whatever level he reaches before.</summary>
    public static bool IsOnlyInTown(GameFeature feature) => feature is GameFeature.GuildJoinEnabled or GameFeature.FreeRoamMode or GameFeature.Safehouse
        or GameFeature.RaiderMissionsPlayable or GameFeature.RaiderBaseMissionsPlayable or GameFeature.AllowEventTokens or GameFeature.Quests or GameFeature.BattlePass
        or GameFeature.RallyFlag or GameFeature.BaitPlayable;

    /// <summary>Whoever taps what a lesson keeps closed is told once more what to do first.</summary>
    /// <param name="reason">The text that tells it better than a hand that points elsewhere.</param>
    public static void Refuse(string? reason = null) => StoryManager.Instance.Guide.Repeat(reason);

    /// <summary>The same for what is closed before the player's own town.</summary>
    public static void RefuseBeforeTown(string? reason = null)
    {
        if (IsBeforeTown)
            Note("Feature.OpensInTown");
        else
            Refuse(reason);
    }

    public void StopTalking()
    {
        _words = null;
        _newcomers.Clear();
        PopupManager.Instance?.GetFromCache<MessageFeedPopup>()?.TopFeed.Clear();
    }

    /// <summary>A hand that shows what to do with a finger. Null in a game without designers' assets.</summary>
    public SceneObject? ShowGesture(SceneObject? template)
    {
        if (template != _gestureTemplate)
        {
            HideGesture();
            (_gesture, _gestureTemplate) = (template == null ? null : World.Current.Copy(template), template);
            _gestureHands = _gesture?.GetAllBelow<GestureHand>(includeInactive: true).ConvertAll(hand => hand.Hand) ?? [];
            BeAboutThis();
        }

        return _gesture;
    }

    public void HideGesture()
    {
        _gesture.Alive()?.Destroy();
        _gesture = _gestureTemplate = null;
    }

    /// <summary>The lesson is over.</summary>
    public void Leave()
    {
        story.Highlight?.Hide();
        HideGesture();
        StopTalking();
        PopupManager.Instance?.GetFromCache<MessageFeedPopup>()?.ContextTutorialAbortButton.Owner.Active = false;
    }

    /// <summary>Before anybody else does.</summary>
    public void Hear(GameEvent e)
    {
        switch (e)
        {
            case GameEvent.EnterCombat:
                _isInFight = true;
                break;
            case GameEvent.ExitCombat:
                _isInFight = false;
                // Nobody comes back into the same fight.
                if (_isAboutFight && _words != null)
                    StopTalking();
                break;
            case GameEvent.AdvanceSequence when _isOverWhenRead:
                _words = null;
                break;
        }
    }

    public void OnPopupOpened(PopupBase popup)
    {
        // What the words are about may have to load first.
        if ((_words != null || _gesture != null) && PopupManager.Instance.IsOpen(popup) && World.Current.Clock.RealTime - _begin > SecondsToLoad)
            _newcomers.Add(popup);
    }

    /// <summary>In each frame.</summary>
    public void Update()
    {
        if (_words == null && _gesture == null)
            return;
        var isSilent = MustBeSilent;
        if (isSilent != _isSilent)
        {
            _isSilent = isSilent;
            _gesture?.Active = !isSilent;
            if (isSilent && PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed is { } feed)
            {
                feed.Clear(MessageType.Prompt);
                feed.Clear(MessageType.QueryMessage);
            }
        }

        if (isSilent || PopupManager.Instance.GetFromCache<MessageFeedPopup>()?.TopFeed is not { } words)
            return;
        // A note about something else may have taken their place.
        if (words.AllMessages.Count == 0)
            Post();
        // Fingers and the wheel may begin on the words that ask for them.
        words.GetLatestMessage()?.Owner.Get<UiGroup>()?.TakesInput = _gesture == null;
        words.LeaveFree(FindHands());
        // Later the map may turn, and words shouldn't hop about.
        if (World.Current.Clock.RealTime - _posted < SecondsToAppear && story.MapController?.FindSignOfStory() is { } sign)
            words.LeaveFree([sign], onlyAbove: true);
    }

    /// <summary>With what they point at, and the panel that the player has opened.</summary>
    private List<UiRect> FindHands()
    {
        _hands.Clear();
        if (AbilityMenuController.Instance?.OpenPanel is { } panel)
            _hands.Add(panel);
        if (story.Highlight is { IsShown: true } highlight)
        {
            _hands.Add(highlight.Owner.Rect());
            if (highlight.Hand is { Owner.ActiveInHierarchy: true } hand)
                _hands.Add(hand);
        }

        if (_gesture != null)
            _hands.AddRange(_gestureHands);
        return _hands;
    }

    public void Repeat(string? reason = null)
    {
        if (_words != null && !_isSilent)
        {
            // Whoever taps again and again would never see them.
            if (World.Current.Clock.RealTime - _posted > SecondsToAppear)
                Post();
            return;
        }

        Note(reason ?? (story.Highlight is { IsShown: true } ? "Tutorial.HandFirst" : "Tutorial.TabClosed"));
    }

    private static void Note(string textId) => PopupManager.Instance.OpenHud<MessageFeedPopup>(popup =>
    {
        PutOnTop(popup);
        popup.TopFeed.PostNote(Localization.Instance.GetText(textId));
        popup.TopFeed.StandBeside([.. StoryManager.Instance.Guide.FindHands()]);
    });

    /// <summary>Words are about what is open, so they lie over it.</summary>
    private static void PutOnTop(MessageFeedPopup popup)
    {
        popup.Transform.SetAsLastSibling();
        popup.SetSortingOrder(PopupManager.Instance.GetOpenPopupCount());
    }

    private void BeAboutThis()
    {
        _newcomers.Clear();
        (_isAboutFight, _begin) = (_isInFight, World.Current.Clock.RealTime);
    }

    private void Post()
    {
        if (_words is not { } words)
            return;
        _posted = World.Current.Clock.RealTime;
        PopupManager.Instance.OpenHud<MessageFeedPopup>(popup =>
        {
            // It may have had to load first.
            if (words != _words)
                return;
            PutOnTop(popup);
            popup.TopFeed.Clear();
            popup.TopFeed.MoveDown(0);
            words(popup.TopFeed);
        });
    }
}
