namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Hands the oldest reward to the player.</summary>
public sealed class TournamentDequeuePendingRewardCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public TournamentDequeuePendingRewardCommand() { }

    public TournamentDequeuePendingRewardCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!FeatureUnlock.IsEnabled(player, context.GetGed(), GameFeature.Tournament))
            throw new AccessViolationException();
        var reward = player.Tournament.PendingRewards[0];
        player.Tournament.PendingRewards.RemoveAt(0);
        player.AwardedRewards.Add(reward.Gacha!);
    }
}
