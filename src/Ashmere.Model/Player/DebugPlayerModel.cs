namespace Ashmere.Model;

/// <summary>What a snapshot of a player for tests holds.</summary>
public sealed class DebugPlayerModel
{
    public List<ItemModel> Inventory = [];
    public OrderedDictionary<string, int> UnlockedHeroTalents = [];
    public OrderedDictionary<string, int> UnlockedWeaponTalents = [];
}
