/*
 * Show puts up the check and enables the component, and OnFrame waits until two unscaled seconds
 * are over, brings the copy icon back and switches itself off.
 */
namespace Ashmere.Content.Screens;

/// <summary>Shows for a moment that something was copied.</summary>
public sealed class CopiedLook : SceneComponent
{
    private const float Seconds = 2;

    private double _end;

    public UiImage Icon { get; set; } = null!;

    public void Show()
    {
        Icon.Sprite = Icons.Check;
        // Showing again before the end starts the full time anew.
        _end = World.Clock.UnscaledTime + Seconds;
        Enabled = true;
    }

    protected override void OnFrame()
    {
        if (World.Clock.UnscaledTime < _end)
            return;
        Icon.Sprite = Icons.Copy;
        Enabled = false;
    }
}
