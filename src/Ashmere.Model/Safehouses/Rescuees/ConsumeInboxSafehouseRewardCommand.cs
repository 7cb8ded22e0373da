namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes a safehouse's thanks out of the player's inbox.</summary>
public sealed class ConsumeInboxSafehouseRewardCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid InboxId;
    public string RewardId = null!;
    public ModelRef<PlayerModel> Player = null!;

    public ConsumeInboxSafehouseRewardCommand() { }

    public ConsumeInboxSafehouseRewardCommand(PlayerModel player, Guid inboxId, string rewardId)
    {
        Player = new ModelRef<PlayerModel>(player);
        InboxId = inboxId;
        RewardId = rewardId;
    }

    public override void Execute(ModelCommandContext context) => context.PublishCommand(
        InboxId, new ConsumeInboxSafehouseRewardSharedCommand { RewardId = RewardId, Player = Player });
}
