using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Content;

/// <summary>Lets what stands in an element of a list rise into its place, each a little after the one before it.</summary>
public sealed class Arrival : UiComponent
{
    private readonly Move _way = new();

    private float _wait;

    /// <summary>Seconds between two of a list.</summary>
    public float Step { get; set; } = 0.25f;

    protected override void OnEnable()
    {
        _way.Jump(0);
        _way.To(1, Motion.ListRow, Motion.OutCubic);
        // The first child of a list is its template.
        _wait = (Owner.Parent!.Transform.SiblingIndex - 1) * Step;
        Show();
    }

    protected override void OnFrame()
    {
        if ((_wait -= World.Clock.UnscaledDelta) > 0 || _way.Value == 1)
            return;
        _way.Advance(World.Clock.UnscaledDelta);
        Show();
    }

    private void Show()
    {
        Owner.GetOrAdd<UiGroup>().Alpha = _way.Value;
        Rect.AnchoredPosition = new Vector2(0, Motion.ListRowRise * (_way.Value - 1));
    }
}
