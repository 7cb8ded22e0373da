namespace Ashmere.Model.Combat;

using Korvane.Sdk.ModelFramework;

/// <summary>Closes a fight that is won, lost or fled from. Its outcome is in the player's last results by then.</summary>
public sealed class EndCombatCommand : ModelCommand, IDesyncCheckingCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int AverageFps;

    public EndCombatCommand() { }

    public EndCombatCommand(PlayerModel player, int averageFps)
    {
        Player = new ModelRef<PlayerModel>(player);
        AverageFps = averageFps;
    }

    public override void Execute(ModelCommandContext context)
    {
        var combat = Player.Ref.Combat!;
        if (combat.Rotlings.Count > 0 && combat.PlayerActor.IsAlive && !combat.Flee)
            throw new InvalidOperationException(
                $"EndCombatCommand InvalidOperationException: Rotlings still alive: {combat.Rotlings.Count}");
        context.AnalyticsManager.Analytics.RecordField("average_fps", AverageFps);
        Player.Ref.Combat = null;
    }

    public Model GetModelForDesyncCheck() => Player.Ref;
}
