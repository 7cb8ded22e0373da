namespace Korvane.Engine;

/// <summary>Deals out widths from the top down, then heights, and visits only what is marked.</summary>
internal static class LayoutPass
{
    // A callback about a new size may change the layout again; one that never rests must not stop the frame.
    private const int MostRounds = 4;

    [ThreadStatic]
    private static List<UiRect>? t_resized;

    public static void Run(UiRect root)
    {
        var resized = t_resized ?? [];
        t_resized = null;
        for (var round = 0; round < MostRounds && root.Is(Stale.Arrange); round++)
        {
            Visit(root, 0, Stale.ArrangeX, resized);
            Visit(root, 1, Stale.ArrangeY, resized);
            for (var i = 0; i < resized.Count; i++)
                resized[i].Owner.RectResized();
            resized.Clear();
        }

        t_resized = resized;
    }

    private static void Visit(Transform node, int axis, Stale mark, List<UiRect> resized)
    {
        if (!node.Owner.Active)
            return;
        if (node is UiRect rect)
        {
            if (!rect.Is(mark))
                return;
            // Whoever changes the rectangle's own size marks it again, and the children get their places anew.
            var components = node.Owner.Components;
            for (var round = 0; round < MostRounds && rect.Take(mark); round++)
            {
                for (var i = 0; i < components.Count; i++)
                {
                    if (components[i] is IUiLayout && components[i].Enabled)
                        components[i].Guard(axis == 0 ? static c => ((IUiLayout)c).Arrange(0) : static c => ((IUiLayout)c).Arrange(1));
                }
            }

            if (axis == 1 && rect.TakeResize())
                resized.Add(rect);
        }

        for (var i = 0; i < node.ChildCount; i++)
            Visit(node.Children[i], axis, mark, resized);
    }
}
