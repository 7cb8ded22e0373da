/*
 * Gives sample bindings a nested item, a list and one computed text, which Query hands out under
 * the name "Title".
 */
namespace Ashmere.Test;

/// <summary>Something to bind a panel to.</summary>
public sealed class ExampleViewModel : ViewModelBase
{
    public ExampleViewItemWrapper Wrapper { get; } = new();

    public List<ExampleViewItem> Items { get; } = [];

    public override object? Query(string queryName, object? item, MviBindingBase? sender) => queryName == "Title" ? WriteTotal() : null;

    /// <summary>
    /// Two items with the amounts 5 and 7 give "Total 12 items of 2 types".
    /// </summary>
    public string WriteTotal() => $"Total {Items.Sum(item => item.Amount)} items of {Items.Count} types";
}
