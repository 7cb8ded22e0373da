namespace Korvane.Engine;

using System.Numerics;

/// <summary>Children in cells of one size, row by row from the top. Without a number of columns, as many as fit.</summary>
public sealed class UiGrid : UiLayout
{
    public Vector2 CellSize { get; set => Relayout(ref field, value); } = new(100);

    /// <summary>Between rows; <see cref="UiLayout.Spacing"/> is between columns, and between rows too if this is below 0.</summary>
    public float RowSpacing { get; set => Relayout(ref field, value); } = -1;

    public int Columns { get; set => Relayout(ref field, value); }

    private float Between(int axis) => axis == 1 && RowSpacing >= 0 ? RowSpacing : Spacing;

    public override (float Min, float Preferred) Measure(int axis)
    {
        var count = CollectItems().Count;
        if (axis == 0)
            return (Length(0, Columns > 0 ? Math.Min(Columns, count) : Math.Min(1, count)), Length(0, Columns > 0 ? Math.Min(Columns, count) : count));
        var height = Length(1, Rows(count, FittingColumns()));
        return (height, height);
    }

    public override void Arrange(int axis)
    {
        var items = CollectItems();
        var columns = FittingColumns();
        var along = axis == 0 ? Math.Min(columns, items.Count) : Rows(items.Count, columns);
        var start = Start(axis, Math.Max(0, Rect.Size[axis] - Length(axis, along)));
        for (var i = 0; i < items.Count; i++)
        {
            var cell = axis == 0 ? i % columns : i / columns;
            items[i].Arrange(axis, start + cell * (CellSize[axis] + Between(axis)), CellSize[axis]);
        }
    }

    private int FittingColumns() => Columns > 0
        ? Columns
        : Math.Max(1, (int)((Rect.Width - Padding.Total(0) + Spacing + 0.01f) / (CellSize.X + Spacing)));

    private static int Rows(int count, int columns) => (count + columns - 1) / columns;

    private float Length(int axis, int cells) =>
        Padding.Total(axis) + cells * CellSize[axis] + Between(axis) * Math.Max(0, cells - 1);
}
