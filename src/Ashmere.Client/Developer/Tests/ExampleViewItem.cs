/*
 * Holds a title and an amount for binding samples, and can fill both at random.
 */
namespace Ashmere.Test;

public sealed class ExampleViewItem
{
    public string Title { get; set; } = "";

    public int Amount { get; set; }

    public static ExampleViewItem CreateRandom()
    {
        var id = Guid.NewGuid();
        // The remainder is taken before Abs, so the amount stays within 0 to 99 and Abs can't
        // overflow.
        return new() { Title = id.ToString()[..8], Amount = Math.Abs(id.GetHashCode() % 100) };
    }
}
