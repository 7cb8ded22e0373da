namespace Korvane.Engine;

using System.Numerics;

/// <summary>Deals out places and sizes to the children of its rectangle, in their order.</summary>
public abstract class UiLayout : UiComponent, IUiLayout, IUiContent
{
    private readonly List<UiRect> _items = [];

    public Padding Padding { get; set => Relayout(ref field, value); }

    /// <summary>Between neighbours.</summary>
    public float Spacing { get; set => Relayout(ref field, value); }

    /// <summary>Where the children stand when there is room left: (0, 0) lower left to (1, 1) upper right.</summary>
    public Vector2 Align { get; set => Relayout(ref field, value); } = At.UpperLeft;

    public abstract (float Min, float Preferred) Measure(int axis);
    public abstract void Arrange(int axis);

    /// <summary>The children that take part now. Valid until the next call.</summary>
    protected List<UiRect> CollectItems()
    {
        _items.Clear();
        var parent = Transform;
        for (var i = 0; i < parent.ChildCount; i++)
        {
            if (parent.Children[i] is UiRect { InLayout: true, Owner.Active: true } item)
                _items.Add(item);
        }

        return _items;
    }

    /// <summary>What is left before the content on an axis, counted from the left or the top.</summary>
    protected float Start(int axis, float room) => Padding.Before(axis) + room * (axis == 0 ? Align.X : 1 - Align.Y);
}
