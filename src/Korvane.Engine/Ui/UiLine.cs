namespace Korvane.Engine;

/// <summary>
/// Children one after the other. Each gets its preferred size; what is left over goes to those that grow, and what is
/// missing is taken from all down to their minimum.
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
        List<UiRect> items = CollectItems();
        float min = 0, preferred = 0;
        foreach (UiRect item in items)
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

        float rest = Padding.Total(axis) + (axis == _along ? Spacing * Math.Max(0, items.Count - 1) : 0);
        return (min + rest, preferred + rest);
    }

    public sealed override void Arrange(int axis)
    {
        List<UiRect> items = CollectItems();
        if (items.Count == 0)
            return;
        float room = Rect.Size[axis] - Padding.Total(axis);
        if (axis != _along)
        {
            foreach (UiRect item in items)
            {
                float size = Stretch || item.Grow[axis] > 0 ? room : Math.Min(item.Preferred(axis), Math.Max(room, item.Min(axis)));
                item.Arrange(axis, Start(axis, room - size), size);
            }

            return;
        }

        float min = 0, preferred = 0, grow = 0;
        foreach (UiRect item in items)
        {
            min += item.Min(axis);
            preferred += item.Preferred(axis);
            grow += item.Grow[axis];
        }

        room -= Spacing * (items.Count - 1);
        float left = Math.Max(0, room - preferred);
        float share = preferred <= room || preferred <= min ? 1 : Math.Clamp((room - min) / (preferred - min), 0, 1);
        float at = Start(axis, grow > 0 ? 0 : room < preferred ? 0 : left);
        foreach (UiRect item in items)
        {
            float least = item.Min(axis);
            float size = least + (item.Preferred(axis) - least) * share;
            if (grow > 0)
                size += left * item.Grow[axis] / grow;
            item.Arrange(axis, at, size);
            at += size + Spacing;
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
