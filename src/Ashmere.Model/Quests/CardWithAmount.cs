namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>A card that took part in something that quests may count.</summary>
public sealed class CardWithAmount
{
    public string Id = null!;
    public int Amount;
    public string Tags = "";

    public static List<CardWithAmount> GetListFromCards(IEnumerable<string> ids, Ged ged) =>
        [.. ids.Select(id => Create(id, 1, ged))];

    internal static List<CardWithAmount> GetListFromItems(List<ItemModel> items, Ged ged) =>
        items.ConvertAll(item => Create(item.Id, item.Amount, ged));

    private static CardWithAmount Create(string id, int amount, Ged ged) =>
        new() { Id = id, Amount = amount, Tags = ged.Find<Item>(id)?.Tags ?? "" };
}
