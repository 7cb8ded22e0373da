/*
 * Decides whether items from a given source may go past the caps. One overload goes by the source
 * alone; the other asks it first and then looks for an allowance row for the item in the game
 * data.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;

public static class InventoryHelper
{
    /// <summary>Whether what that feature gives is never cut down.</summary>
    public static bool IsItemAmountUncappedInContext(GachaSource gachaSource) => gachaSource is
        GachaSource.InitBattlePass
        or GachaSource.InitQuests
        or GachaSource.ClaimTolvarsBikeReward
        or GachaSource.ClaimQuestBoardTask
        or GachaSource.ClaimJoinGuildReward
        or GachaSource.ConsumeAshmerePurchase
        or GachaSource.GiveTutorialRewards
        or GachaSource.ClaimQuestBoard
        or GachaSource.ShopTransaction
        or GachaSource.VideoAdFinished
        or GachaSource.ClaimLevelUpReward
        or GachaSource.Storyline;

    /// <summary>The same, with the exceptions that the game data makes for the item.</summary>
    public static bool IsItemAmountUncappedInContext(Ged ged, string itemId, GachaSource gachaSource)
    {
        if (IsItemAmountUncappedInContext(gachaSource))
            return true;
        // Without a row the item has no exception, and the caps hold for the sources not listed
        // above.
        if (ged.Find<ItemAmountOverflowAllowance>(itemId) is not { } allowance)
            return false;
        // A row lifts the caps for the item, except that regeneration and stash each have a flag
        // to opt out. With NotStashOriginated set, OpenStash gives false, while a source without a
        // case here still gives true.
        return gachaSource switch
        {
            GachaSource.RegenerateEnergy =>
                !allowance.Condition.HasFlag(ItemAmountOverflowAllowanceCondition.NotRegenOriginated),
            GachaSource.OpenStash => !allowance.Condition.HasFlag(ItemAmountOverflowAllowanceCondition.NotStashOriginated),
            _ => true,
        };
    }
}
