namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes the reward for the player's first guild.</summary>
public sealed class ClaimJoinGuildRewardCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public ClaimJoinGuildRewardCommand() { }

    public ClaimJoinGuildRewardCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var name = ged.GetConfig<string>("GuildJoin.Reward");
        if (ged.Gacha?.Exists(row => row.Name == name) != true)
            throw new InvalidOperationException("Ged missing JoinGuildGacha definition");
        if (!player.Blackboard.GetToggle(BlackboardModel.HasJoinGuildRewardCollectAvailable))
            throw new InvalidOperationException("Join guild reward already collected");
        var reward = context.CreateGachaGenerator(player, name, 1, 0, GachaSource.ClaimJoinGuildReward).GetGacha();
        reward.AllowOverflow = true;
        player.AwardedRewards.Add(reward);
        player.Blackboard.SetToggle(BlackboardModel.HasJoinGuildRewardCollectAvailable, false);
    }
}
