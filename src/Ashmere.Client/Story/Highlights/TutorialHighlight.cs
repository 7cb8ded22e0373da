using System.Numerics;
using Ashmere.UX;
using Korvane.Engine;

namespace Ashmere.StoryEngine;

/// <summary>Points the player at something on the screen and follows it. Of several things it shows each for a second.</summary>
public sealed class TutorialHighlight : UiComponent, IPointerClick
{
    private const float SecondsPerTarget = 1, HandAngle = 14, HandRoom = 300;

    private static readonly Vector2 s_handPlace = new(44, -76);

    private readonly List<ITrackable> _trackables = [];
    private TutorialHighlightDefinition? _currentHighlight;
    private ITrackable? _trackable;
    private Canvas? _canvas;
    private Vector2 _originalSize;
    private double _lastTimeChangedTrackable;

    /// <summary>Those that there are.</summary>
    public List<TutorialHighlightDefinition> Highlights { get; set; } = [];

    /// <summary>The hand beside the rings. It stands at its finger's tip, and comes from where there is room.</summary>
    public UiRect? Hand { get; set; }

    /// <summary>Takes the finger that taps the highlight itself.</summary>
    public UiHitArea HitArea { get; set; } = null!;

    /// <param name="trackable">What to point at.</param>
    /// <param name="highLightType">How.</param>
    /// <param name="additional">In turns with what is shown already.</param>
    public void Track(ITrackable? trackable, TutorialHighlightType highLightType, bool additional)
    {
        if (!additional)
            _trackables.Clear();
        if (trackable == null)
        {
            World.Log.Error("Tutorial is trying to track a null object!");
            Hide();
            return;
        }

        foreach (TutorialHighlightDefinition highlight in Highlights)
        {
            highlight.Owner.Active = highlight.Type == highLightType;
            if (highlight.Type == highLightType)
                _currentHighlight = highlight;
        }

        Owner.Active = true;
        _trackables.Add(trackable);
        Follow(trackable);
    }

    public bool IsTrackingTarget(ITrackable target) => _trackables.Contains(target);

    public void SetInteractive() => HitArea.Enabled = true;

    public void Hide()
    {
        _trackable = null;
        _trackables.Clear();
        HitArea.Enabled = false;
        Owner.Active = false;
    }

    void IPointerClick.OnPointerClick(Pointer pointer) => StoryManager.Instance.Event(GameEvent.HighlightTap, null);

    protected override void OnCreate()
    {
        _originalSize = Rect.Size;
        _canvas = Owner.GetAbove<Canvas>();
    }

    protected override void OnLateFrame()
    {
        if (_trackable != null && _canvas != null)
        {
            _trackable.SetCanvasPos(Rect, _canvas);
            if (_currentHighlight?.ScaleToTarget == true)
                _trackable.ScaleTracker(Rect);
            else
                Rect.Size = _originalSize;
            TurnHand(_canvas.Owner.Rect().Size);
        }

        if (_trackables.Count > 0 && World.Clock.Time - _lastTimeChangedTrackable > SecondsPerTarget)
            Follow(_trackables[(_trackables.IndexOf(_trackable!) + 1) % _trackables.Count]);
    }

    private void TurnHand(Vector2 screen)
    {
        if (Hand == null)
            return;
        Vector2 place = Rect.AnchoredPosition + Rect.AnchorMin * screen;
        float across = place.X > screen.X - HandRoom ? -1 : 1, up = place.Y < HandRoom ? -1 : 1;
        Hand.LocalScale = new Vector3(across, up, 1);
        Hand.LocalAngles = new Vector3(0, 0, HandAngle * across * up);
        Hand.AnchoredPosition = s_handPlace * new Vector2(across, up);
    }

    private void Follow(ITrackable trackable) => (_trackable, _lastTimeChangedTrackable) = (trackable, World.Clock.Time);
}
