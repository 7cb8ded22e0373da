namespace Ashmere.Content;

/// <summary>Slides in from the lower edge.</summary>
public sealed class SheetEntrance : Entrance
{
    /// <summary>Its shadow has to leave, too.</summary>
    private const float Shadow = 60;

    private float _below;

    protected override (float Seconds, Func<float, float> Easing) Way(bool shown) =>
        shown ? (Motion.SheetIn, Motion.OutCubic) : (Motion.SheetOut, Motion.InCubic);

    protected override void Show(float share)
    {
        // A sheet that just opened has no height yet.
        var height = share > 0 || Rect.Parent is not Korvane.Engine.UiRect parent ? Rect.Height : parent.Height;
        var below = (1 - share) * (height + Shadow);
        // By how much further only: where the sheet rests is not this component's business.
        Rect.AnchoredPosition -= new System.Numerics.Vector2(0, below - _below);
        _below = below;
    }
}
