namespace Korvane.Engine;

/// <summary>
/// Children one after the other. Each gets its preferred size, or less down to its minimum when room is short; those
/// that grow share what the others leave, whatever their content needs.
/// </summary>
public abstract class UiLine : UiLayout
{
    private readonly int _along;

    private protected UiLine(int along, bool stretch)
    {
        _along = along;
        Stretch = stretch;
    }

    /// <summary>On: the children are as wide as the column, or as high as the row.</summary>
    public bool Stretch { get; set => Relayout(ref field, value); }

    public sealed override (float Min, float Preferred) Measure(int axis)
    {
        var items = CollectItems();
        float min = 0, preferred = 0;
        foreach (var item in items)
        {
            if (axis == _along)
            {
                min += item.Min(axis);
                preferred += item.Preferred(axis);
            }
            else
            {
                min = Math.Max(min, item.Min(axis));
                preferred = Math.Max(preferred, item.Preferred(axis));
            }
        }

        var rest = Padding.Total(axis) + (axis == _along ? Spacing * Math.Max(0, items.Count - 1) : 0);
        return (min + rest, preferred + rest);
    }

    public sealed override void Arrange(int axis)
    {
        var items = CollectItems();
        if (items.Count == 0)
            return;
        var room = Rect.Size[axis] - Padding.Total(axis);
        if (axis != _along)
        {
            foreach (var item in items)
            {
                var size = Stretch ? room : Math.Min(item.Preferred(axis), Math.Max(room, item.Min(axis)));
                item.Arrange(axis, Start(axis, room - size), size);
            }

            return;
        }

        // Those that grow count with their minimum; the others get what they prefer as far as there is room.
        float least = 0, preferred = 0, growing = 0, shares = 0;
        foreach (var item in items)
        {
            if (item.Grow > 0)
            {
                growing += item.Min(axis);
                shares += item.Grow;
            }
            else
            {
                least += item.Min(axis);
                preferred += item.Preferred(axis);
            }
        }

        room -= Spacing * (items.Count - 1);
        var given = Math.Clamp(room - growing, least, preferred);
        var part = preferred > least ? (given - least) / (preferred - least) : 1;
        var unit = shares > 0 ? FindShare(items, axis, room - given, shares) : 0;
        var at = Start(axis, shares > 0 ? 0 : Math.Max(0, room - given));
        foreach (var item in items)
        {
            var min = item.Min(axis);
            var size = item.Grow > 0 ? Math.Max(min, unit * item.Grow) : min + (item.Preferred(axis) - min) * part;
            item.Arrange(axis, at, size);
            at += size + Spacing;
        }
    }

    /// <summary>How much each share of growth is worth, when some children can't get as small as theirs.</summary>
    private static float FindShare(List<UiRect> items, int axis, float room, float shares)
    {
        var unit = room / shares;
        while (true)
        {
            float left = room, open = shares;
            foreach (var item in items)
            {
                if (item.Grow <= 0 || item.Min(axis) <= unit * item.Grow)
                    continue;
                left -= item.Min(axis);
                open -= item.Grow;
            }

            if (open <= 0)
                return 0;
            if (left / open >= unit - 0.001f)
                return unit;
            unit = left / open;
        }
    }
}

/// <summary>Children side by side from the left, in the middle of its height unless told otherwise.</summary>
public sealed class UiRow : UiLine
{
    public UiRow() : base(0, stretch: false) => Align = At.Left;
}

/// <summary>Children below each other from the top, as wide as the column unless told otherwise.</summary>
public sealed class UiColumn() : UiLine(1, stretch: true);
