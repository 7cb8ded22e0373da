namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class ClaimLevelUpRewardCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int Level;

    public ClaimLevelUpRewardCommand() { }

    public ClaimLevelUpRewardCommand(PlayerModel player, int level)
    {
        Player = new ModelRef<PlayerModel>(player);
        Level = level;
    }

    public override void Execute(ModelCommandContext context)
    {
        if (Level < 2)
            return;
        var player = Player.Ref;
        if (player.Level < Level)
            throw new InvalidOperationException(
                $"Unable to claim level up reward from level {Level}. Player is only at level {player.Level}.");
        if (player.Checkpoints.IsPassed(Checkpoint.PlayerLevelUpGachaReceived(Level)))
            return;

        var random = player.MissionEndGachaRandom ?? new RandomModel((int)context.Time);
        var generator = context.CreateGachaGenerator(
            player, "PlayerLevelUpGacha", Level, random.State, GachaSource.ClaimLevelUpReward);
        if (!generator.IsGachaAvailable())
            return;
        var reward = generator.GetGacha();
        if (reward.IsEmpty())
            return; // It can still be claimed once there is one.

        random.Next();
        player.MissionEndGachaRandom = random;
        reward.AllowOverflow = true;
        player.AwardedRewards.Add(reward);
        player.Checkpoints.SetPassed(Checkpoint.PlayerLevelUpGachaReceived(Level), context.Time);
    }
}
