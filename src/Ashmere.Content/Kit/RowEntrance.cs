namespace Ashmere.Content;

/// <summary>Lets the rows of a list rise one after the other. Fingers needn't wait for them.</summary>
public sealed class RowEntrance : UiComponent
{
    /// <summary>Further down nobody sees them come.</summary>
    private const int Last = 8;

    private readonly Move _way = new();
    private float _wait, _below;
    private Vector2 _place;

    protected override void OnEnable()
    {
        base.OnEnable();
        // The first child of a list is its template.
        _wait = Math.Clamp(Transform.SiblingIndex - 1, 0, Last) * Motion.ListRow;
        _way.Jump(0);
        _way.To(1, Motion.ListRow, Motion.OutCubic);
        Show();
    }

    protected override void OnFrame()
    {
        if (_way.Value == 1)
            return;
        _wait -= World.Clock.UnscaledDelta;
        if (_wait > 0)
            return;
        _way.Advance(World.Clock.UnscaledDelta);
        Show();
    }

    private void Show()
    {
        Owner.GetOrAdd<UiGroup>().Alpha = _way.Value;
        var below = (1 - _way.Value) * Motion.ListRowRise;
        // The list may have dealt out places anew meanwhile.
        Rect.AnchoredPosition -= new Vector2(0, below - (Rect.AnchoredPosition == _place ? _below : 0));
        (_below, _place) = (below, Rect.AnchoredPosition);
    }
}
