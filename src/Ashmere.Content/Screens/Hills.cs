namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>Hills behind a screen. Where the window is wider than the screen they go on, mirrored.</summary>
internal static class Hills
{
    private const float Width = 1080;

    /// <param name="outline">As wide as its grid.</param>
    /// <param name="height">Where the outline begins, from the foot of the screen.</param>
    /// <param name="yields">Leaves room for screens that are docked there.</param>
    public static UiNode Create(VectorIcon outline, Color color, float height, Yielding yields = Yielding.Never)
    {
        return new UiNode("Hills") { new UiMask(), Part(-2), Part(-1), Part(0), Part(1), Part(2), Shape(color).Bottom(height - Width) }.Fill().Beyond(yields);

        UiNode Part(int place)
        {
            var part = Icon(outline, Width, color).Anchor(At.Bottom, place * Width, height - Width);
            part.Transform.LocalScale = new Vector3(place % 2 == 0 ? 1 : -1, 1, 1);
            return part;
        }
    }
}
