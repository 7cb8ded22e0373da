namespace Ashmere.Model.SupportCommands;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Takes the gifts of a message that the player has read, and the message away.</summary>
public sealed class SupportCampaignViewCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid Id;

    public SupportCampaignViewCommand() { }

    public SupportCampaignViewCommand(PlayerModel player, Guid id)
    {
        Player = new ModelRef<PlayerModel>(player);
        Id = id;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (player.SupportCampaigns.Find(campaign => campaign.Id == Id) is not { } campaign)
            return;

        foreach (var (id, amount) in campaign.Items)
            if (context.GetGed().Find<Item>(id) == null)
                context.VexoContext.LoggingService.Error(() => $"Item {id} (x{amount}) doesn't exist!");
            else
                SupportItems.Give(
                    context, player, id, amount, ItemAdditionFlags.GivenBySupport,
                    "Unable to add item, using SupportCampaignViewCommand, ItemId");

        player.SupportCampaigns.Remove(campaign);
    }
}
