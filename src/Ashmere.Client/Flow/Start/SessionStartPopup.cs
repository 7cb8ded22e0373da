namespace Ashmere.UX.Popup;

using Ashmere.Map;

/// <summary>Reminds whoever walks to look where he goes. It stays long enough to be read.</summary>
public sealed class SessionStartPopup : PopupBase
{
    private const string PracticeExplained = "PracticeExplained";

    private Action? _onClose;
    private float _timeOpen;

    public SessionStartPopup()
    {
        if (IsAboutGoal && StoryManager.Instance?.GlobalState is { Player: not null } session && HomecomingViewModel.GetDaysAway(session.Pipeline) > 0
            && new HomecomingViewModel(session, Leave) is { News.Count: > 0 } homecoming)
            Homecoming = homecoming;
    }

    public UiButton CloseButton { get; set; } = null!;

    /// <summary>Null for whoever has been here today, and when nothing awaits him.</summary>
    public HomecomingViewModel? Homecoming { get; }

    /// <summary>Shows the news of the homecoming.</summary>
    public MviController? Controller { get; set; }

    /// <summary>Seconds until it can be closed.</summary>
    public float CloseDelay { get; set; } = 1.5f;

    /// <summary>At a desk there are no cars: during the first lessons the player is told where he plays.</summary>
    public static bool IsAboutPractice => LessonGuide.IsBeforeTown && World.Current.Use<AndroidBridge>().Activity is DesktopActivity;

    /// <summary>At each start, but where he plays is told only once.</summary>
    public static bool IsDue(MapSessionState session) => session.ShowInitialWarningPopup && GameFeatureManager.Instance.IsEnabled(GameFeature.WarningMessages, true)
        && !(IsAboutPractice && World.Current.Use<Preferences>().Has(PracticeExplained));

    /// <summary>Whether it names a mission of the story, to which the map can lead.</summary>
    public static bool LeadsToStory => IsAboutGoal && Story is { CanGoOn: true };

    /// <summary>Null before it begins, and after its last mission.</summary>
    internal static StorylineFeedViewModel? Story => GameFeatureManager.Instance.IsEnabled(GameFeature.Storyline, true)
        && StoryManager.Instance?.Player is { } player && new StorylineFeedViewModel(player) is { HasGoal: true } story ? story : null;

    /// <summary>Whoever has looked around in his streets hears where to. If he hasn't walked at this desk yet, the map tells how.</summary>
    private static bool IsAboutGoal => World.Current.Use<AndroidBridge>().Activity is DesktopActivity
        && StoryManager.Instance?.IsCheckpointPassed(Checkpoint.ZoomTutorialCompleted) == true;

    /// <summary>The next mission of the story, or else a quest of the day. Empty where the popup is about something else.</summary>
    public static string FindGoal() =>
        IsAboutGoal ? Story?.Goal ?? StoryManager.Instance?.GlobalState?.QuestsAndBattlePassController.DescribeNextQuest() ?? "" : "";

    public void Init(Action? onClose) => _onClose = onClose;

    public override void OnOpen()
    {
        base.OnOpen();
        _timeOpen = 0;
        CloseButton.Interactable = false;
        if (Homecoming != null)
            Controller!.Bind(Homecoming);
    }

    public void OnCloseClicked()
    {
        if (StoryManager.Instance.Pipeline is { } pipeline)
            HomecomingViewModel.NoteDay(pipeline);
        if (IsAboutPractice)
            World.Use<Preferences>().Set(PracticeExplained, 1);
        var onClose = _onClose;
        _onClose = null;
        onClose?.Invoke();
        PopupManager.Instance.Close(this);
        StoryManager.Instance.Event(GameEvent.AcknowledgeWarningDisclaimer, null);
    }

    protected override void OnFrame()
    {
        _timeOpen += World.Clock.UnscaledDelta;
        if (!CloseButton.Interactable && _timeOpen >= CloseDelay)
            CloseButton.Interactable = true;
    }

    /// <summary>To what the player wants to see first, once the map has told him all else, such as a reward that he has left behind.</summary>
    private void Leave(Action way)
    {
        _onClose = null;
        OnCloseClicked();
        StoryManager.Instance.GlobalState!.MapSessionState.WayOnMapEntry = () => new WayTo("", way);
    }
}
