/*
 * Runs one alpha fade at a time on a UiGroup. The fades with a duration store it with their
 * callback, then hand over to the public DoFade, which sets the start alpha and arms OnFrame.
 * OnFrame copies the animated value into the group each frame until the animation finishes, then
 * runs the callback.
 */
namespace Ashmere.UX;

using Korvane.Sdk.Math;

/// <summary>Fades all that stands below it in and out on request.</summary>
public sealed class FadeController : SceneComponent
{
    private readonly AnimatedFloat _currentAlpha = new(0, 1, 0);
    private bool _fadeDone = true;

    public UiGroup CanvasGroup { get; set; } = null!;
    public float FadeInDuration { get; private set; }
    public float CurrentAlpha => CanvasGroup.Alpha;

    /// <summary>Runs once, at the end of a fade.</summary>
    [NotCopied]
    public Action? OnFadeCompleted { get; set; }

    public void DoFadeIn(float duration, Action? callback) => DoFade(0, 1, duration, callback);

    public void DoFadeOut(float duration, Action? callback) => DoFade(1, 0, duration, callback);

    /// <summary>
    /// Takes its duration from the last timed fade, 0 if there was none, and leaves a waiting
    /// callback in place.
    /// </summary>
    public void DoFade(float start, float end)
    {
        CanvasGroup.Alpha = start;
        _currentAlpha.ResetPositions(start, end, FadeInDuration);
        _fadeDone = false;
    }

    public void ForceShow() => CanvasGroup.Alpha = 1;

    public void ForceHide() => CanvasGroup.Alpha = 0;

    protected override void OnCreate() => CanvasGroup ??= Owner.GetOrAdd<UiGroup>();

    protected override void OnFrame()
    {
        if (_fadeDone)
            return;
        CanvasGroup.Alpha = _currentAlpha.GetValue();
        if (!_currentAlpha.IsFinished)
            return;
        _fadeDone = true;
        // Cleared before the call, so that a callback can start the next fade with a callback of
        // its own.
        var completed = OnFadeCompleted;
        OnFadeCompleted = null;
        completed?.Invoke();
    }

    private void DoFade(float start, float end, float duration, Action? callback)
    {
        (FadeInDuration, OnFadeCompleted) = (duration, callback);
        DoFade(start, end);
    }
}
