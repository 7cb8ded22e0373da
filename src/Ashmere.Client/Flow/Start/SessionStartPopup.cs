namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Ashmere.Map.Features;

/// <summary>Reminds whoever walks to look where he goes. It stays long enough to be read.</summary>
public sealed class SessionStartPopup : PopupBase
{
    private const string PracticeExplained = "PracticeExplained";

    private Action? _onClose;
    private float _timeOpen;

    public UiButton CloseButton { get; set; } = null!;

    /// <summary>Seconds until it can be closed.</summary>
    public float CloseDelay { get; set; } = 1.5f;

    private static bool IsAtDesk => World.Current.Use<AndroidBridge>().Activity is DesktopActivity;

    /// <summary>During the first lessons the player is told where he plays.</summary>
    private static bool IsAboutPractice => IsAtDesk && LessonGuide.IsBeforeTown;

    /// <summary>Whoever has looked around in his streets hears where to. If he hasn't walked at this desk yet, the map tells how.</summary>
    private static bool IsAboutGoal => IsAtDesk && StoryManager.Instance?.IsCheckpointPassed(Checkpoint.ZoomTutorialCompleted) == true;

    /// <summary>Null before it begins, and after its last mission.</summary>
    private static StorylineFeedViewModel? Story => GameFeatureManager.Instance.IsEnabled(GameFeature.Storyline, true)
        && StoryManager.Instance?.Player is { } player && new StorylineFeedViewModel(player) is { HasGoal: true } story ? story : null;

    /// <summary>At each start, but where he plays is told only once.</summary>
    public static bool IsDue(MapSessionState session) => session.ShowInitialWarningPopup && GameFeatureManager.Instance.IsEnabled(GameFeature.WarningMessages, true)
        && !(IsAboutPractice && World.Current.Use<Preferences>().Has(PracticeExplained));

    /// <summary>What it says. Only who walks outside has to look out for cars.</summary>
    public static (string Title, string Message, string Close) ChooseText()
    {
        var (title, message, close) = !IsAtDesk ? ("SessionStartPopup.Title", "SessionStartPopup.Message", "SessionStartPopup.Close")
            : !IsAboutPractice ? ("FTUE.RealLocationPopUp.YourLocation", "MapHUD.DesktopHint.Title", "WalkingPopup.Ok")
            // Without a file, his streets will be made up.
            : World.Current.Use<MapExtract>().File.Length == 0 ? ("SessionStartPopup.NoMapTitle", "SessionStartPopup.NoMapMessage", "WalkingPopup.Ok")
            : ("SessionStartPopup.HarbourTitle", "SessionStartPopup.HarbourMessage", "WalkingPopup.Ok");
        var texts = Localization.Instance;
        return (texts.GetText(title), FindGoal() is { Length: > 0 } goal ? $"{texts.GetText("Storyline.Next")} {goal}" : texts.GetText(message), texts.GetText(close));
    }

    public void Init(Action? onClose) => _onClose = onClose;

    public override void OnOpen()
    {
        base.OnOpen();
        _timeOpen = 0;
        CloseButton.Interactable = false;
    }

    public void OnCloseClicked()
    {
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

    /// <summary>The next mission of the story, or else a quest of the day. Empty where the popup is about something else.</summary>
    private static string FindGoal() =>
        IsAboutGoal ? Story?.Goal ?? StoryManager.Instance?.GlobalState?.QuestsAndBattlePassController.DescribeNextQuest() ?? "" : "";
}
