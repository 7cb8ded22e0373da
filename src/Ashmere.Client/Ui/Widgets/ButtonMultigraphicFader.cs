/*
 * Show picks a goal, 0 for NormalColor or 1 for TintedColor, and enables the component; OnFrame
 * then paints the blend each frame until the animation ends and disables it again.
 */
namespace Ashmere.UX;

using Korvane.Sdk.Math;

/// <summary>Tints all that a button consists of while a finger is on it.</summary>
public sealed class ButtonMultigraphicFader : SceneComponent, IControlLook
{
    private AnimatedFloat _tintAnimator = new(0, 0, 0);

    public Color NormalColor { get; set; }
    public Color TintedColor { get; set; }

    /// <summary>Seconds.</summary>
    public float TintSpeed { get; set; } = 0.5f;

    public List<UiGraphic> TargetGraphics { get; set; } = [];

    public void Show(ControlState state, bool atOnce)
    {
        float goal = state == ControlState.Pressed ? 1 : 0;
        if (goal == _tintAnimator.End)
            return;
        // Starts from the current value, so a release halfway through fades back without a jump.
        _tintAnimator = atOnce ? new AnimatedFloat(goal, goal, 0) : new AnimatedFloat(_tintAnimator.GetValue(), goal, TintSpeed);
        Enabled = true;
    }

    protected override void OnFrame()
    {
        // Decided before painting, so the finishing frame still paints the final colour.
        Enabled = !_tintAnimator.IsFinished;
        var color = Color.Lerp(NormalColor, TintedColor, _tintAnimator.GetValue());
        foreach (var graphic in TargetGraphics)
            graphic.Color = color;
    }
}
