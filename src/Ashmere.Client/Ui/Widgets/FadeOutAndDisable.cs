/*
 * Takes a group's alpha from 1 to 0 once DoFadeOutAndDisable is called, then deactivates the
 * owner. OnFrame does the work while _fadeDone is false.
 */
namespace Ashmere.UX;

using Korvane.Sdk.Math;

/// <summary>Fades out on request, and then switches its object off.</summary>
public sealed class FadeOutAndDisable : SceneComponent
{
    private readonly AnimatedFloat _currentAlpha = new(1, 0, 0);
    private bool _fadeDone = true;

    public float FadeOutDuration { get; set; } = 0.2f;
    public UiGroup CanvasGroup { get; set; } = null!;

    public void DoFadeOutAndDisable()
    {
        CanvasGroup.Alpha = 1;
        _currentAlpha.ResetPositions(1, 0, FadeOutDuration);
        _fadeDone = false;
    }

    protected override void OnEnable()
    {
        CanvasGroup ??= Owner.GetOrAdd<UiGroup>();
        CanvasGroup.Alpha = 1;
        // Drops a fade that was cut short by disabling; otherwise it would go on and switch the
        // object off again.
        _fadeDone = true;
    }

    protected override void OnFrame()
    {
        if (_fadeDone)
            return;
        CanvasGroup.Alpha = _currentAlpha.GetValue();
        if (CanvasGroup.Alpha > 0)
            return;
        _fadeDone = true;
        Owner.Active = false;
    }
}
