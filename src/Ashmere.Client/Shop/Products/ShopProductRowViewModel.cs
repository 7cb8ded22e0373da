namespace Ashmere.UX;

/// <summary>Products side by side. Each keeps its column for as long as it is there.</summary>
public sealed class ShopProductRowViewModel(ShopProductRow row) : ViewModelBase
{
    /// <summary>Whether nothing of it is on offer any more.</summary>
    public bool CanBeRemoved { get; set; }

    public int RowIndex { get; set; }
    public ShopProductRow Row { get; } = row;
    public List<ShopProductViewModel> Products { get; private set; } = [];

    /// <summary>What is new takes the columns of what has gone; without anything new the row closes up.</summary>
    public void SortColumns()
    {
        int[] free = [.. Enumerable.Range(0, Products.Count).Where(column => !Products.Exists(product => product.ColumnIndex == column))];
        if (free.Length == 0)
            return;
        var added = Products.FindAll(product => product.IsNewProduct);
        if (added.Count == 0)
        {
            for (var i = 0; i < Products.Count; i++)
                Products[i].ColumnIndex = i;
            return;
        }

        foreach ((var product, var column) in added.Zip(free))
            (product.ColumnIndex, product.IsNewProduct) = (column, false);
        Products = [.. Products.OrderBy(product => product.ColumnIndex)];
    }
}
