namespace Ashmere.Content.Screens;

using static Ashmere.Content.Kit;

/// <summary>Hills behind a screen. Where the window is wider than the screen they go on, mirrored.</summary>
internal static class Hills
{
    public static readonly VectorIcon Low = new VectorIcon("low hills").Fill("M0 2.22 4.44 0.44 9.33 1.78 14.22 0 19.11 1.56 24 0.22V24H0Z");

    private const float Width = 1080;

    /// <param name="outline">As wide as its grid.</param>
    /// <param name="height">Where the outline begins, from the foot of the screen.</param>
    /// <param name="yields">Leaves room for screens that are docked there.</param>
    public static UiNode Create(VectorIcon outline, Color color, float height, Yielding yields = Yielding.Never) =>
        new UiNode("Hills")
        {
            new UiMask(), Mirrored(() => Icon(outline, Width, color).Anchor(At.Bottom, 0, height - Width)), Shape(color).Bottom(height - Width)
        }.Fill().Beyond(yields);

    /// <summary>A picture as wide as the canvas, again and again to both sides.</summary>
    public static UiNode Mirrored(Func<UiNode> picture)
    {
        var range = new UiNode("Range").Fill();
        for (var place = -2; place <= 2; place++)
        {
            var part = new UiNode("Part") { picture() }.Fill();
            // A little wider than its place, or its soft edges would show as lines in the picture.
            part.Transform.LocalScale = new Vector3(place % 2 == 0 ? 1.01f : -1.01f, 1, 1);
            range.Add(new UiNode("Place") { new UiMask(), part }.Span(new(0.5f, 0), new(0.5f, 1), place * Width - Width / 2, 0, -place * Width - Width / 2));
        }

        return range;
    }
}
