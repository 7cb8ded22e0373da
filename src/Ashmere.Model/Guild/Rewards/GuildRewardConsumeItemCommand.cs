namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Uses an item that brings a reward to other members.</summary>
public sealed class GuildRewardConsumeItemCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string ItemId = "";
    public PlayerInbox[] Targets = [];

    public GuildRewardConsumeItemCommand() { }

    public GuildRewardConsumeItemCommand(PlayerModel player, string itemId, PlayerInbox[] targets)
    {
        Player = new ModelRef<PlayerModel>(player);
        ItemId = itemId;
        Targets = targets;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (FindProblem(context, player, ged) is { } problem)
        {
            context.VexoContext.LoggingService.Error(() => problem);
            return;
        }

        var reward = ged.Get<GuildReward>(ItemId);
        player.ConsumeItem(new ItemModel { Id = ItemId, Amount = 1, Level = 1 });
        context.PublishCommand(player.GuildId, new GuildRewardDistributeNotificationsSharedCommand
        {
            RewardId = ItemId,
            ClaimDuration = long.Max(0, reward.ClaimDuration),
            Targets = Targets,
            CanSenderClaim = reward.CanSenderClaim,
            Time = context.Time,
        });
    }

    private string? FindProblem(ModelCommandContext context, PlayerModel player, Ged ged)
    {
        if (!FeatureUnlock.IsEnabled(player, ged, GameFeature.GuildReward))
            return "Guild rewards are disabled.";
        if (ged.Find<GuildReward>(ItemId) is not { } reward)
            return $"Item '{ItemId}' is not a guild reward.";
        if (player.GuildId == Guid.Empty)
            return "Player is not in a guild.";
        if (Targets.Length == 0)
            return "Attempted to send reward to nobody.";
        if (!reward.CanSenderClaim && Array.Exists(Targets, target => target.PlayerId == context.PublicId || target.InboxId == player.InboxId))
            return "Attempted to send reward to themselves.";
        // An inbox twice would be a friend who gets what others should have.
        return Targets.DistinctBy(target => target.PlayerId).Count() < Targets.Length
            || Targets.DistinctBy(target => target.InboxId).Count() < Targets.Length
                ? "Attempted to send reward to the same member multiple times." : null;
    }
}
