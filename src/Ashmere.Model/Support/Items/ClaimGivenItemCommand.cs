namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes an item from customer support into the inventory.</summary>
public sealed class ClaimGivenItemCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid MessageId;

    public ClaimGivenItemCommand() { }

    public ClaimGivenItemCommand(PlayerModel player, Guid messageId)
    {
        Player = new ModelRef<PlayerModel>(player);
        MessageId = messageId;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        context.AnalyticsManager.RegisterAnalyzable(player, null);
        var message = player.GiveItemSupportMessages.Find(message => message.MessageId == MessageId)
            ?? throw new InvalidOperationException($"No item to claim with message id {MessageId}");

        // Also what can't be given goes: it would keep back all that came after it.
        SupportItems.Give(
            context, player, message.ItemId, message.Amount, ItemAdditionFlags.GivenBySupport,
            "Unable to add item, using ClaimGivenItemCommand, ItemId");
        player.GiveItemSupportMessages.Remove(message);
    }
}
