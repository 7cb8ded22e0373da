namespace Korvane.Engine;

/// <summary>
/// Children of one width and any height, in as many stacks as fit side by side. Each one goes on top of the lowest stack,
/// the left one of equals, so that the first ones stay above and no stack gets much longer than the others.
/// </summary>
public sealed class UiStacks : UiLayout
{
    // Kept until heights are dealt out, because it takes heights to choose a stack.
    private readonly List<(int Stack, float Top)> _places = [];

    public float StackWidth { get; set => Relayout(ref field, value); } = 100;

    public override (float Min, float Preferred) Measure(int axis)
    {
        var size = Padding.Total(axis) + (axis == 0 ? StackWidth : Deal(CollectItems()));
        return (size, size);
    }

    public override void Arrange(int axis)
    {
        var items = CollectItems();
        if (axis == 1 || _places.Count != items.Count)
            Deal(items);
        var stacks = CountStacks(items.Count);
        var start = Start(0, Math.Max(0, Rect.Width - Padding.Total(0) - stacks * (StackWidth + Spacing) + Spacing));
        for (var i = 0; i < items.Count; i++)
        {
            items[i].Arrange(0, start + _places[i].Stack * (StackWidth + Spacing), StackWidth);
            if (axis == 1)
                items[i].Arrange(1, Padding.Before(1) + _places[i].Top, items[i].Preferred(1));
        }
    }

    private int CountStacks(int items) =>
        Math.Clamp((int)((Rect.Width - Padding.Total(0) + Spacing + 0.01f) / (StackWidth + Spacing)), 1, Math.Max(1, items));

    /// <summary>Answers the height of the highest stack.</summary>
    private float Deal(List<UiRect> items)
    {
        _places.Clear();
        Span<float> heights = stackalloc float[CountStacks(items.Count)];
        foreach (var item in items)
        {
            var stack = 0;
            for (var i = 1; i < heights.Length; i++)
            {
                if (heights[i] < heights[stack])
                    stack = i;
            }

            _places.Add((stack, heights[stack]));
            heights[stack] += item.Preferred(1) + Spacing;
        }

        float highest = 0;
        foreach (var height in heights)
            highest = Math.Max(highest, height - Spacing);
        return highest;
    }
}
