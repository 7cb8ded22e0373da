namespace Ashmere.Model;

/// <summary>What commands, talents and screens ask about a player.</summary>
public static partial class PlayerModelHelpers
{
    /// <summary>The stack with that id, or null.</summary>
    public static ItemModel? GetItem(this PlayerModel player, string? id)
    {
        foreach (var item in player.Inventory)
            if (item.Id == id)
                return item;
        return null;
    }
}
