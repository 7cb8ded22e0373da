namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player has seen a new level.</summary>
public sealed class ClaimLevelUpCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int Level;

    public ClaimLevelUpCommand() { }

    public ClaimLevelUpCommand(PlayerModel player, int level)
    {
        Player = new ModelRef<PlayerModel>(player);
        Level = level;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (player.Level < Level)
            throw new InvalidOperationException(
                $"Unable to claim level up to {Level}. Player is only at level {player.Level}.");
        if (player.Checkpoints.IsPassed(Checkpoint.PlayerLevel(Level)))
            return;

        // Beginners find all their missions again.
        var lastResetLevel = context.GetGed().GetConfig<int>("FarhavenMap.AutomaticResetUntilLevel");
        player.Checkpoints.SetPassed(Checkpoint.PlayerLevel(Level), context.Time);
        if (!player.Checkpoints.IsPassed(Checkpoint.RealWorldAccessed) && !player.Checkpoints.AreVirtualMissionsCompleted)
            player.Checkpoints.SetPassed(Checkpoint.LevelReachedBeforeTown, context.Time);
        if (Level <= lastResetLevel)
            foreach (var mission in player.VisitedMissions.Values)
                if (!mission.IsExpired(context.Time) && mission.IsCompleted())
                    mission.ExpireTimeUtcUnixMs = 0;
    }
}
