namespace Ashmere.Content.Screens;

/// <summary>Goes down a little and up again each second: something waits for the player.</summary>
public sealed class Bobbing : UiComponent
{
    private const float Way = 8;

    private float _below;

    protected override void OnFrame()
    {
        var below = Way * Motion.InOutSine((float)(World.Clock.RealTime * 2 % 2));
        Rect.AnchoredPosition -= new Vector2(0, below - _below);
        _below = below;
    }
}
