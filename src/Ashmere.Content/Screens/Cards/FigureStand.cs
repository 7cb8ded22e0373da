using System.Numerics;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

/// <summary>Places what a card shows, and the ways to the next, above the sheet, or large beside it in a wide window.</summary>
internal sealed class FigureStand : SceneComponent
{
    private const float Horizon = 950, HorizonBeside = 500, Sink = 440, MostScale = 1.35f;

    /// <summary>From the window's middle to that of the room beside the sheet.</summary>
    private const float Left = 572;

    private float? _shown;

    public UiNode? Ground { get; set; }

    protected override void OnEnable() => Place();

    protected override void OnFrame() => Place();

    private void Place()
    {
        Canvas canvas = Owner.GetAbove<Canvas>()!;
        float shift = World.Use<WindowRoom>().IsWide ? -Left - canvas.Aside : 0;
        if (_shown == shift)
            return;
        _shown = shift;
        bool beside = shift != 0;
        float sink = beside ? Sink : 0;
        ((UiNode)Owner).Fill(shift, sink, -shift, -sink);
        Transform.LocalScale = new Vector3(beside ? Math.Min(MostScale, canvas.Beside / 580) : 1);
        Ground?.Bottom(beside ? HorizonBeside : Horizon);
    }
}
