/*
 * Builds two displays of progress, a bar with a second bar for the change, and a line of tier
 * stones. Both only lay out shapes and hand them to a component, which is told the values later
 * and moves the parts.
 */
namespace Ashmere.Content;

public static partial class Kit
{
    /// <summary>A <see cref="ProgressBarWithDelta"/>: what was gained shows in Lantern, what is lost in Rot.</summary>
    public static UiNode GainBar(float height = 20)
    {
        // The gain comes before the fill, so the fill covers it and only what reaches beyond the
        // fill is seen.
        var node = new UiNode("GainBar")
        {
            new UiShape { Color = Colors.Ink.WithAlpha(0.2f), Corners = height / 2, TakesInput = false },
            Shape(Colors.Lantern, height / 2).Fill().Named("Gain").Out(out var gain),
            Shape(Colors.Mere, height / 2).Fill().Named("Fill").Out(out var fill),
        }.Size(0, height);
        node.Add(new ProgressBarWithDelta { FillRect = fill.Rect(), DeltaRect = gain.Rect(), ColorDeltaAbove = Colors.Lantern, ColorDeltaBelow = Colors.Rot });
        return node;
    }

    /// <summary>A <see cref="PopupTierRoot"/>: stones on a line, as many as there are tiers.</summary>
    public static UiNode Tiers()
    {
        const float width = 48, height = 54;
        var stone = new UiNode("Tier")
        {
            Stone(Colors.Mere, Icon(Icons.Check, 34, Colors.Bone).Anchor(At.Middle)).Out(out var done),
            Stone(Colors.Lantern).Out(out var current),
            Stone(Colors.Line).Out(out var open),
        }.Size(width, height);
        current.Get<UiShape>()!.Border = 4;
        current.Get<UiShape>()!.BorderColor = Colors.Ink;
        // The line and the stones share an inset of half a stone, 24 on either side, so both run
        // between the same two ends.
        var node = new UiNode("Tiers")
        {
            new UiNode("Line")
            {
                // Both edges lie 5 outside the middle line, which makes a bar 10 high, fully
                // rounded by corners of 5.
                Shape(Colors.Line, 5).Span(At.Left, At.Right, 0, -5, 0, -5),
                Shape(Colors.Mere, 5).Span(At.Left, At.Right, 0, -5, 0, -5).Out(out var progress),
                new UiSlider { Fill = progress.Rect(), Interactable = false }.Out(out var slider),
            }.Fill(width / 2, 0, width / 2, 0),
            new UiNode("Stones") { new Spread() }.Fill(width / 2, 0, width / 2, 0).Out(out var stones),
            new UiNode("Template") { stone },
        }.Size(0, height);
        // Hides the pattern through its parent; the stone's own Active is left alone.
        node.Find("Template")!.Active = false;
        node.Add(new PopupTierRoot
        {
            Progress = slider,
            PointContainer = stones.Transform,
            PointTemplate = stone.Add(new PopupTierPoint { Done = done, Current = current, NotDone = open }),
        });
        return node;

        static UiNode Stone(Color color, params ReadOnlySpan<SceneObject> content) =>
            AddAll(Shape(color, new Corners(width / 2, 10)).Fill(), content);
    }
}
