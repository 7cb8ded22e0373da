namespace Ashmere.UX.Popup;

using Ashmere.Map;
using Korvane.Sdk.UX.Globalization;

/// <summary>The player's own streets for the first time: where he is, and then the chapter that begins there.</summary>
public sealed class WelcomeToRealWorldPopup : PopupBase
{
    /// <summary>Seconds for which the name stays.</summary>
    private const double SanityCloseInterval = 5;

    private readonly WelcomeRealWorldViewModel _viewModel = new();
    private double _sanityCloseTime;
    private bool _hasLocationFetchFinished;

    public MviController Controller { get; set; } = null!;
    public FadeController FadeController { get; set; } = null!;
    public float FadeInDuration { get; set; } = 1;
    public float FadeOutDuration { get; set; } = 1;

    public bool IsWaitingLocationFetch => !_hasLocationFetchFinished;

    public bool IsFadeInFinished { get; private set; }

    public void Initialize(LocationService locationService)
    {
        _hasLocationFetchFinished = IsFadeInFinished = false;
        StartRoutine(Show());
    }

    public void FetchLocationName()
    {
        _viewModel.NearestLocation = StoryManager.Instance.MapController is { } map && map.TryGetCurrentLocationNearestRoadName(out var name)
            ? name
            : Localization.Instance.GetText("FTUE.RealLocationPopUp.YourLocation");
        _viewModel.IsKnown = true;
        _viewModel.MarkDirty();
        _sanityCloseTime = World.Clock.Time + SanityCloseInterval;
        if (_hasLocationFetchFinished)
            return;
        _hasLocationFetchFinished = true;
        StoryManager.Instance.Event(GameEvent.WelcomeToRealWorldFinishLocationFetching, null);
    }

    /// <summary>A lesson waits for its end.</summary>
    public override bool TakeBackButton() => true;

    public override void OnOpen()
    {
        base.OnOpen();
        (_viewModel.NearestLocation, _viewModel.IsKnown) = ("...", false);
        Controller.Bind(_viewModel);
        StoryManager.Instance.GameEventListeners += OnGameEvent;
    }

    public override void OnClose()
    {
        StoryManager.Instance.GameEventListeners -= OnGameEvent;
        base.OnClose();
        StoryManager.Instance.Event(GameEvent.WelcomePopupClosed, null);
    }

    private void OnGameEvent(GameEvent e, object? parameters)
    {
        if (e != GameEvent.ChapterPopUpClosed)
            return;
        // Its fade stood still behind the chapter's card, and would go on over the map.
        FadeController.DoFade(0, 0);
        PopupManager.Instance.Close(this);
        StoryManager.Instance.Event(GameEvent.WelcomeRealWorldPopUpClosed, null);
    }

    private IEnumerator Show()
    {
        FadeController.DoFadeIn(FadeInDuration, () => IsFadeInFinished = true);
        yield return Wait.Seconds(FadeInDuration);
        while (!_hasLocationFetchFinished || World.Clock.Time < _sanityCloseTime)
            yield return null;

        PopupManager.Instance.Open<ChapterPopup>(PopupManager.OpenFlags.SortOnTop | PopupManager.OpenFlags.Additive, popup =>
        {
            var texts = Localization.Instance;
            popup.SetChapter(texts.GetText("FTUE.Chapter_03.title"), texts.GetText("FTUE.Chapter_03.subtitle"), 3, showLogo: false, endAnimation: true);
            FadeController.DoFadeOut(FadeOutDuration, null);
            StoryManager.Instance.Event(GameEvent.WelcomePopUpPresentsRealMap, null);
        });
    }
}
