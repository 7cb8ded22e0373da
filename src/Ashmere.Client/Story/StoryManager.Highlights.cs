namespace Ashmere.StoryEngine;

// Lessons point at one thing at a time. What can be pointed at answers for itself.
public sealed partial class StoryManager
{
    private SceneObject? _highlightInstance;

    public event HighlightRequestDelegate? HighlightEventListeners;

    public event TutorialMessageAnchorRequestDelegate? TutorialMessageAnchorEventListeners;

    /// <summary>Null in a game without designers' assets.</summary>
    public TutorialHighlight? Highlight { get; private set; }

    public LessonGuide Guide { get; }

    public ITrackable? FindTrackable(HighlightTarget type) => FindTrackables(type).FirstOrDefault();

    public ITrackable? FindTrackable(TutorialMessageAnchorTarget type) =>
        Ask(TutorialMessageAnchorEventListeners, listener => listener(type)).FirstOrDefault();

    /// <summary>All that show at the moment, the oldest first.</summary>
    public List<ITrackable> FindTrackables(HighlightTarget type) => [.. Ask(HighlightEventListeners, listener => listener(type))];

    public void HighlightMission(ITrackable? highlightTarget, bool forceRunning)
    {
        if (highlightTarget != null && (!_running || forceRunning))
            Highlight?.Track(highlightTarget, TutorialHighlightType.Rings, additional: false);
    }

    private static IEnumerable<ITrackable> Ask<T>(T? listeners, Func<T, ITrackable?> ask) where T : Delegate =>
        listeners == null ? [] : listeners.GetInvocationList().Select(listener => ask((T)listener)).OfType<ITrackable>();

    private void CreateHighlight()
    {
        if (TutorialAssetHolder.Instance?.TutorialHighlight is not { } template)
            return;
        _highlightInstance = World.Copy(template);
        _highlightInstance.Active = true;
        World.Keep(_highlightInstance);
        Highlight = _highlightInstance.GetBelow<TutorialHighlight>(includeInactive: true);
        Highlight?.Hide();
    }

    private void DestroyHighlight()
    {
        _highlightInstance?.Alive()?.Destroy();
        (_highlightInstance, Highlight) = (null, null);
    }
}
