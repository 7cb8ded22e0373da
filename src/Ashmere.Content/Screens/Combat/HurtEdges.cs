using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>The edges of the picture glow red with each blow, and keep some of it the closer the end is.</summary>
public sealed class HurtEdges : SceneComponent
{
    private const float FlashSeconds = 0.6f, FlashAlpha = 0.8f, WorriesFrom = 0.6f, MostWorry = 0.6f, HeartBeat = 1.1f;

    private float _sinceBlow = FlashSeconds;

    public required UiGroup Group { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Health
    {
        get;
        set
        {
            if (value < field)
                _sinceBlow = 0;
            field = value;
        }
    } = 1;

    protected override void OnFrame()
    {
        float flash = 1 - MathF.Min(_sinceBlow / FlashSeconds, 1), worry = Math.Clamp(1 - Health / WorriesFrom, 0, 1);
        float beat = 0.8f + 0.2f * MathF.Sin((float)World.Clock.Time / HeartBeat * MathF.Tau);
        Group.Alpha = MathF.Max(flash * flash * FlashAlpha, worry * MostWorry * beat);
        _sinceBlow += World.Clock.Delta;
    }
}
