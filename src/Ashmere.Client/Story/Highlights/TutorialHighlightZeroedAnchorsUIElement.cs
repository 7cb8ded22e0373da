namespace Ashmere.StoryEngine;

/// <summary>The same for parts that a frame would cut: it stands as far off them as they are seen, whatever scales them.</summary>
public sealed class TutorialHighlightZeroedAnchorsUIElement : TutorialHighlightUIElement
{
    /// <summary>How much larger than the part the frame is.</summary>
    public Vector2 ScaleMultiplier { get; set; } = Vector2.One;

    public override void ScaleTracker(UiRect rt)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Rect.WorldCorners(corners);
        Canvas own = Owner.GetAbove<Canvas>()!, other = rt.Owner.GetAbove<Canvas>()!;
        rt.Size = Vector2.Abs(other.ScreenToCanvas(own.WorldToScreen(corners[2])) - other.ScreenToCanvas(own.WorldToScreen(corners[0]))) * ScaleMultiplier;
    }
}
