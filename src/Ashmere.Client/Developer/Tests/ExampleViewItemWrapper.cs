/*
 * Puts an item one level deeper, behind a property that can be replaced.
 */
namespace Ashmere.Test;

public sealed class ExampleViewItemWrapper
{
    public ExampleViewItem Item { get; set; } = new();
}
