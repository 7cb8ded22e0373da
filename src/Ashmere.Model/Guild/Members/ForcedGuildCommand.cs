namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Counts how often a guild was put before a player without one.</summary>
public sealed class ForcedGuildCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public bool EnableForcedGuildAttempts;
    public bool IncreaseForcedGuildAttempts;

    public ForcedGuildCommand() { }

    public ForcedGuildCommand(PlayerModel player, bool enableForcedGuildAttempts, bool increaseForcedGuildAttempts)
    {
        Player = new ModelRef<PlayerModel>(player);
        EnableForcedGuildAttempts = enableForcedGuildAttempts;
        IncreaseForcedGuildAttempts = increaseForcedGuildAttempts;
    }

    public override void Execute(ModelCommandContext context)
    {
        var blackboard = Player.Ref.Blackboard;
        if (IncreaseForcedGuildAttempts)
            blackboard.IncreaseCounter(BlackboardModel.CounterGuildsForcedUponPlayer, 1);
        blackboard.SetToggle(BlackboardModel.ToggleEnableForcedGuildAttempt, EnableForcedGuildAttempts);
    }
}
