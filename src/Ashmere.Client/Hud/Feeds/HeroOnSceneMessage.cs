namespace Ashmere.UX;

using Ashmere.Combat;
using Ashmere.StoryEngine;

/// <summary>What somebody in the scene says: the pointer stands over him.</summary>
public sealed class HeroOnSceneMessage : DefaultMessage
{
    private const float Narrowest = 0.4f, Margin = 60;

    private CombatController? _fight;

    /// <summary>How near the pointer may come to the ends, as a share of the width.</summary>
    public float AnchorLimit { get; set; } = 0.035f;

    public required SceneObject PointingArrow { get; set; }

    /// <summary>Beside the words, on both sides together.</summary>
    public float Padding { get; set; }

    /// <param name="arrowAnchorPosition">A share of the screen's width.</param>
    /// <param name="speaker">The id of whoever it points at.</param>
    public void SetContentWithArrow(string text, string description, bool useProceedArrow, float arrowAnchorPosition, string? speaker)
    {
        _fight = World.Find<CombatController>();
        Introduce(speaker);
        SetContent(text, description, useProceedArrow);
        FitWords(arrowAnchorPosition);
        PointAt(arrowAnchorPosition);
    }

    /// <summary>Whoever walks on takes the pointer along, and the words, too, until they show.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (Dismissed || FightChapter.CompanionPlace(_fight) is not (> 0 and var place))
            return;
        if (!Visible)
            FitWords(place);
        PointAt(place);
    }

    /// <summary>Few words hide little of the scene. They stand over the speaker as far as the edges of the window allow.</summary>
    private void FitWords(float speakerPosition)
    {
        UiRect rect = (UiRect)Transform, feed = (UiRect)Transform.Parent!;
        var share = Math.Clamp((BodyText.Measure(0).Preferred + Padding) / feed.Width, Narrowest, 1);
        var margin = Margin / feed.Width;
        var left = Math.Clamp(ShareOfFeed(speakerPosition) - share / 2, ShareOfFeed(0) + margin, ShareOfFeed(1) - margin - share);
        (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { X = left }, rect.AnchorMax with { X = left + share });
    }

    private void PointAt(float arrowAnchorPosition)
    {
        UiRect arrow = (UiRect)PointingArrow.Transform, own = (UiRect)Transform;
        var x = Math.Clamp((ShareOfFeed(arrowAnchorPosition) - own.AnchorMin.X) / (own.AnchorMax.X - own.AnchorMin.X), AnchorLimit, 1 - AnchorLimit);
        (arrow.AnchorMin, arrow.AnchorMax) = (arrow.AnchorMin with { X = x }, arrow.AnchorMax with { X = x });
        arrow.AnchoredPosition = new Vector2(0, arrow.AnchoredPosition.Y);
    }

    private float ShareOfFeed(float shareOfScreen)
    {
        var (feed, canvas) = ((UiRect)Transform.Parent!, Owner.GetAbove<Canvas>()!);
        return ((feed.FromScreen(canvas.PixelSize * new Vector2(shareOfScreen, 0.5f), canvas.ActingCamera) ?? default).X - feed.Corner.X) / feed.Width;
    }
}
