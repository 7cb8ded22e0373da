/*
 * Restarts a fade from alpha 0 to 1 each time the object is enabled, and advances it every frame.
 */
namespace Ashmere.UX;

using Korvane.Sdk.Math;

/// <summary>Fades in whenever its object is shown.</summary>
public sealed class FadeInOnShow : SceneComponent
{
    private readonly AnimatedFloat _currentAlpha = new(0, 1, 0);

    public float FadeInDuration { get; set; } = 0.2f;
    public UiGroup CanvasGroup { get; set; } = null!;

    protected override void OnEnable()
    {
        CanvasGroup ??= Owner.GetOrAdd<UiGroup>();
        CanvasGroup.Alpha = 0;
        _currentAlpha.ResetPositions(0, 1, FadeInDuration);
    }

    protected override void OnFrame()
    {
        // The alpha itself tells whether the fade is over: at 1 the writing stops until the next
        // OnEnable.
        if (CanvasGroup.Alpha < 1)
            CanvasGroup.Alpha = _currentAlpha.GetValue();
    }
}
