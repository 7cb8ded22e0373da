namespace Bundler.Checks;

using Ashmere.Model.Content;
using Ashmere.Model.Content.Data;
using Bundler.Source;
using Bundler.Tables;

/// <summary>
/// Finds rows that lead back to themselves or stand on too many others. The game reads a row after those that it refers to,
/// and gives up at some depth.
/// </summary>
internal sealed class NestingChecker(List<BuiltRecord> records, Problems problems)
{
    // The root of the data takes one of the levels that the game allows.
    private const int MaxDepth = 19;

    private readonly Dictionary<IGedItem, int> _depths = [];

    public void Check()
    {
        foreach (var record in records)
            if (record.Record is IGedItem row && GetDepth(row) > MaxDepth)
                problems.Add(record.Line, $"{record.Id} leads back to itself, or over more than {MaxDepth} rows");
    }

    private int GetDepth(IGedItem row)
    {
        if (_depths.TryGetValue(row, out var depth))
            return depth;

        // Whoever comes here again before the depth is known has gone in a circle.
        _depths.Add(row, MaxDepth);
        return _depths[row] = 1 + GetReferences(row).Select(GetDepth).DefaultIfEmpty().Max();
    }

    private static IEnumerable<IGedItem> GetReferences(IGedItem row) =>
        RowType.Of(row.GetType()).Members.SelectMany(member => member switch
        {
            RowListMember list => list.Get(row)?.OfType<IGedItem>() ?? [],
            RowMember<IGedItem?> single when single.Get(row) is { } reference => [reference],
            _ => Enumerable.Empty<IGedItem>(),
        });
}
