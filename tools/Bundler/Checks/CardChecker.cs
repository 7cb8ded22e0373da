namespace Bundler.Checks;

using Ashmere.Model;
using Ashmere.Model.Content;
using Bundler.Source;
using Bundler.Tables;

/// <summary>Finds cards that nobody could look at or use, as no row says what they do.</summary>
internal sealed class CardChecker(List<BuiltRecord> records, Problems problems)
{
    public void Check()
    {
        var rows = records.Select(record => (record.Record.GetType(), record.Id)).ToHashSet();
        foreach (var record in records)
            if (record.Record is Item { Category: not ItemCategory.Invisible } card && FindTable(card.Type) is { } table && !rows.Contains((table, card.Id)))
                problems.Add(record.Line, $"there is no {table.Name} {card.Id}");
    }

    private static Type? FindTable(ItemType type) => type switch
    {
        ItemType.Weapon => typeof(Weapon),
        ItemType.Grenade => typeof(Throwable),
        ItemType.Hero => typeof(Hero),
        ItemType.Perk => typeof(Perk),
        _ => null,
    };
}
