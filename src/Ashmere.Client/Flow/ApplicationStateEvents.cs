namespace Ashmere.States;

/// <summary>Tells plain objects when the game goes to the background, comes back and ends.</summary>
public sealed class ApplicationStateEvents : SceneComponent
{
    /// <summary>With true when the game goes to the background.</summary>
    public event Action<bool>? ApplicationPaused;

    public event Action? ApplicationFocusChanged;

    public event Action? ApplicationQuit;

    protected override void OnPause(bool paused) => ApplicationPaused?.Invoke(paused);

    protected override void OnFocus(bool focused) => ApplicationFocusChanged?.Invoke();

    protected override void OnQuit() => ApplicationQuit?.Invoke();
}
