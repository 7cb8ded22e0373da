/*
 * Execute removes an item by its id and then purges that id from the player's tournament loadouts,
 * so that they don't go on naming an item that is gone.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes back, whole, an item that a tutorial lent.</summary>
public sealed class RemoveItemCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string _itemId = null!;
    /// <summary>
    /// Has to be positive, or Execute throws before removing anything. RemoveItem gets the id
    /// alone, so this doesn't set how much goes.
    /// </summary>
    public int _amount;

    public RemoveItemCommand() { }

    public RemoveItemCommand(PlayerModel player, string itemId, int amount)
    {
        Player = new ModelRef<PlayerModel>(player);
        _itemId = itemId;
        _amount = amount;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        if (_amount <= 0)
            throw new InvalidOperationException($"Amount to remove must be positive (attempted {_amount} {_itemId})");
        player.RemoveItem(context.GetGed(), _itemId);
        player.PurgeTournamentLoadouts(_itemId);
    }
}
