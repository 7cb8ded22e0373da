/*
 * Builds a small connection sign for a given place on the screen, hidden at first, and hands out
 * the indicator that refers to it.
 */
namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>A crossed globe: nobody answers.</summary>
public static class SilenceSign
{
    /// <param name="left">From the screen's upper left corner, like <paramref name="top"/>.</param>
    public static UiNode Create(float left, float top, out ConnectivityIndicator indicator)
    {
        var sign = new UiNode("Silence")
        {
            new UiShape { Color = Colors.Rot, Corners = 18, TakesInput = false },
            Icon(Icons.Globe, 44, Colors.White).Anchor(At.Middle),
            new UiNode("Bar") { new UiShape { Color = Colors.White, Corners = 4, Ring = 4, RingColor = Colors.Rot, TakesInput = false } }.Size(60, 7)
                .Anchor(At.Middle).Out(out var bar),
        }.Size(72, 56).Anchor(At.UpperLeft, left, -top).Hidden();
        // Turned here, the level bar becomes the stroke that crosses the globe.
        bar.Transform.LocalAngles = new(0, 0, 45);
        // The indicator sits beside the sign and not on it, so hiding the sign leaves the
        // indicator's own node active.
        return new UiNode("Connectivity") { (indicator = new ConnectivityIndicator { IndicatorRoot = sign }), sign }.Fill();
    }
}
