namespace Ashmere.UX;

using Ashmere.Combat;
using Ashmere.StoryEngine;

/// <summary>What somebody in the scene says: the pointer stands over him.</summary>
public sealed class HeroOnSceneMessage : DefaultMessage
{
    private CombatController? _fight;

    /// <summary>How near the pointer may come to the ends, as a share of the width.</summary>
    public float AnchorLimit { get; set; } = 0.035f;

    public required SceneObject PointingArrow { get; set; }

    /// <param name="arrowAnchorPosition">A share of the message's width.</param>
    /// <param name="speaker">The id of whoever it points at.</param>
    public void SetContentWithArrow(string text, string description, bool useProceedArrow, float arrowAnchorPosition, string? speaker)
    {
        _fight = World.Find<CombatController>();
        Introduce(speaker);
        PointAt(arrowAnchorPosition);
        SetContent(text, description, useProceedArrow);
    }

    /// <summary>Whoever walks on takes the pointer along.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (!Dismissed && FightChapter.CompanionPlace(_fight) is > 0 and var place)
            PointAt(place);
    }

    private void PointAt(float arrowAnchorPosition)
    {
        var arrow = (UiRect)PointingArrow.Transform;
        var x = Math.Clamp(arrowAnchorPosition, AnchorLimit, 1 - AnchorLimit);
        (arrow.AnchorMin, arrow.AnchorMax) = (arrow.AnchorMin with { X = x }, arrow.AnchorMax with { X = x });
        arrow.AnchoredPosition = new Vector2(0, arrow.AnchoredPosition.Y);
    }
}
