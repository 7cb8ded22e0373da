namespace Ashmere.Model;

using Ashmere.Model.Content;

// How much of an item the player may hold. 0 means that there is no cap.
public static partial class PlayerModelHelpers
{
    /// <param name="bypassAmountOverflowAllowance">Whether the cap counts even where the source may exceed it.</param>
    public static int GetItemCap(
        this PlayerModel player, string itemId, Ged ged, GachaSource gachaSource, bool bypassAmountOverflowAllowance)
    {
        if (!bypassAmountOverflowAllowance && InventoryHelper.IsItemAmountUncappedInContext(ged, itemId, gachaSource))
            return 0;
        var item = ged.Get<Item>(itemId);
        return item.HardCap >= 1 ? item.HardCap : player.GetItemSoftCap(ged, item);
    }

    public static int GetItemCapWithOverflowCheck(
        this PlayerModel player, string itemId, Ged ged, GachaSource gachaSource) =>
        player.GetItemCap(
            itemId,
            ged,
            gachaSource,
            ged.Find<ItemAmountOverflowAllowance>(itemId) is
            {
                Condition: not ItemAmountOverflowAllowanceCondition.None,
            });

    public static int GetItemSoftCap(this PlayerModel player, string itemId, Ged ged, GachaSource gachaSource) =>
        InventoryHelper.IsItemAmountUncappedInContext(ged, itemId, gachaSource) ? 0 : player.GetItemSoftCap(itemId, ged);

    public static int GetItemSoftCap(this PlayerModel player, string itemId, Ged ged) =>
        player.GetItemSoftCap(ged, ged.Get<Item>(itemId));

    public static int GetItemSoftCap(this PlayerModel player, Ged ged, Item item)
    {
        var raisedCap = player.GetItemSoftCapOverride(item, ged);
        return raisedCap > 0 ? raisedCap : item.InitialAmountCap;
    }

    /// <summary>The cap that one of the player's perks gives the item, or 0.</summary>
    public static int GetItemSoftCapOverride(this PlayerModel player, Item item, Ged ged)
    {
        foreach (var perk in ged.Perk ?? [])
            if (((perk.PerkType == "ItemCap" && perk.AffectsValue == item.Id)
                    || (perk.PerkType == "ItemCapPerType" && perk.AffectsValue == item.Type.ToString()))
                && player.GetItem(perk.Id) is { } stack)
                return PerkHelpers.GetPower(perk.Id, stack.Level, ged);
        return 0;
    }
}
