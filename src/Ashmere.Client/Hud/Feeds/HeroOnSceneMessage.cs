namespace Ashmere.UX;

using Ashmere.Combat;
using Ashmere.StoryEngine;

/// <summary>What somebody in the scene says: the pointer stands over him.</summary>
public sealed class HeroOnSceneMessage : DefaultMessage
{
    private const float Narrowest = 0.4f;

    private CombatController? _fight;

    /// <summary>How near the pointer may come to the ends, as a share of the width.</summary>
    public float AnchorLimit { get; set; } = 0.035f;

    public required SceneObject PointingArrow { get; set; }

    /// <summary>Beside the words, on both sides together.</summary>
    public float Padding { get; set; }

    /// <param name="arrowAnchorPosition">A share of the message's width.</param>
    /// <param name="speaker">The id of whoever it points at.</param>
    public void SetContentWithArrow(string text, string description, bool useProceedArrow, float arrowAnchorPosition, string? speaker)
    {
        _fight = World.Find<CombatController>();
        Introduce(speaker);
        SetContent(text, description, useProceedArrow);
        if (description.Length == 0)
            FitWords(arrowAnchorPosition);
        PointAt(arrowAnchorPosition);
    }

    /// <summary>Whoever walks on takes the pointer along.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (!Dismissed && FightChapter.CompanionPlace(_fight) is > 0 and var place)
            PointAt(place);
    }

    /// <summary>Few words hide little of the scene.</summary>
    private void FitWords(float speakerPosition)
    {
        var rect = (UiRect)Transform;
        var share = Math.Clamp((BodyText.Measure(0).Preferred + Padding) / ((UiRect)Transform.Parent!).Width, Narrowest, 1);
        var left = Math.Clamp(speakerPosition - share / 2, 0, 1 - share);
        (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { X = left }, rect.AnchorMax with { X = left + share });
    }

    private void PointAt(float arrowAnchorPosition)
    {
        UiRect arrow = (UiRect)PointingArrow.Transform, own = (UiRect)Transform;
        var x = Math.Clamp((arrowAnchorPosition - own.AnchorMin.X) / (own.AnchorMax.X - own.AnchorMin.X), AnchorLimit, 1 - AnchorLimit);
        (arrow.AnchorMin, arrow.AnchorMax) = (arrow.AnchorMin with { X = x }, arrow.AnchorMax with { X = x });
        arrow.AnchoredPosition = new Vector2(0, arrow.AnchoredPosition.Y);
    }
}
