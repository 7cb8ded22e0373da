namespace Ashmere.Model;

public static class ListExtensions
{
    /// <summary>Sorts in place and keeps the order of equal elements, so that every machine gets the same list.</summary>
    public static void StableSort<T>(this List<T> input, Comparison<T> inputComparison)
    {
        for (var i = 1; i < input.Count; i++)
            for (var j = i; j > 0 && inputComparison(input[j - 1], input[j]) > 0; j--)
                (input[j - 1], input[j]) = (input[j], input[j - 1]);
    }
}
