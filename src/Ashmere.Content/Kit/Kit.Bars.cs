/*
 * Builds the node trees of progress bars, tier rows, sliders and health bars. BarOnDark,
 * CompanionHealthBar and Trail all call Bar with their own colours and heights, and HealthBar sets
 * the bar from Trail into a dark frame. Bar and Slider lay out their shapes first, then add the
 * component that is handed the rects it works on. TierBar adds no such component, so its steps
 * keep the state they were built with.
 */
namespace Ashmere.Content;

public static partial class Kit
{
    /// <summary>Progress; what was just gained shows behind it.</summary>
    public static UiNode Bar(float share, float gain = 0, Color? color = null, Color? ground = null, float height = 20)
    {
        var node = new UiNode("Bar")
        {
            new UiShape { Color = ground ?? Colors.Ink.WithAlpha(0.2f), Corners = height / 2, TakesInput = false },
            Shape(Colors.Lantern, height / 2).Fill().Named("Gain").Out(out var gained),
            Shape(color ?? Colors.Mere, height / 2).Fill().Named("Fill").Out(out var fill),
        }.Size(0, height);
        // Sits on the root node, so a caller gets it with Get<Bar>() on the result, as Card does.
        node.Add(new Bar { Fill = fill.Rect(), GainFill = gained.Rect(), Share = share, Gain = gain });
        return node;
    }

    public static UiNode BarOnDark(float share, Color? color = null, float height = 14) =>
        Bar(share, 0, color ?? Colors.Shallows, Colors.Bone.WithAlpha(0.24f), height);

    /// <summary>Steps on the way to a reward: done, the current one, and those to come.</summary>
    public static UiNode TierBar(int count, int done)
    {
        var node = Row(8).Named("TierBar").Size(0, 28);
        for (var i = 0; i < count; i++)
        {
            // Counts from 0: with 5 tiers and 2 done, tiers 0 and 1 are done and tier 2 is
            // current. If done reaches count, no tier is current.
            var now = i == done;
            node.AddChild(new UiNode("Tier")
            {
                new UiShape
                {
                    Color = i < done ? Colors.Mere : now ? Colors.Lantern : Colors.Line,
                    Corners = new Corners(12, 5),
                    Border = now ? 4 : 0,
                    BorderColor = Colors.Ink,
                    TakesInput = false,
                },
            }.Size(0, now ? 36 : 28).Grow());
        }

        return node;
    }

    public static UiNode Slider(float value, Action<float>? changed = null)
    {
        // The handle area is inset by 26, half the handle's width of 52, so the handle stays
        // inside the node at both ends.
        var node = new UiNode("Slider")
        {
            new UiHitArea(),
            Shape(Colors.Line, 8).Span(At.Left, At.Right, 0, -8, 0, -8).Named("Track"),
            new UiNode("FillArea") { Shape(Colors.Mere, 8).Fill().Named("Fill").Out(out var fill) }.Span(At.Left, At.Right, 0, -8, 0, -8),
            new UiNode("HandleArea")
            {
                Shape(Colors.Ink, new Corners(26, 12)).Size(52, 56).Anchor(At.Left, At.Middle).Named("Handle").Out(out var handle),
            }.Fill(26, 0, 26, 0),
        }.Size(0, 60);
        var slider = node.Add(new UiSlider { Fill = fill.Rect(), Handle = handle.Rect(), Value = value });
        if (changed != null)
            slider.Changed.Add(changed);
        return node;
    }

    /// <summary>White shows what a blow has just taken; the colour is what is left.</summary>
    public static UiNode HealthBar(float share, float trail = 0, float width = 170) => new UiNode("HealthBar")
    {
        new UiShape { Color = Colors.Ink.WithAlpha(0.75f), Corners = 10, TakesInput = false },
        Trail(share, trail).Fill(4),
    }.Size(width, 20);

    public static UiNode CompanionHealthBar(float share) =>
        Bar(share, 0, Colors.Moss, Colors.Ink.WithAlpha(0.75f), 22).Size(232, 22).Named("HealthBar");

    private static UiNode Trail(float share, float trail)
    {
        // 12 is what the frame of 20 leaves after its inset of 4 on both sides. The ground is
        // clear because the frame already has a dark one.
        var bar = Bar(share, trail, Colors.Rot, Color.Clear, 12);
        // Bar takes no colour for the gain, so it is found by name here; the name must match the
        // one given in Bar.
        bar.Find("Gain")!.Get<UiShape>()!.Color = Colors.White;
        return bar;
    }
}
