namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class StopFreeRoamCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public StopFreeRoamCommand() { }

    public StopFreeRoamCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        player.IsFreeRoaming = false;
        player.IsFreeRoamPaused = false;
        var movementSeconds = player.GetFreeRoamMovementTimeLeft(context.Time, true) / 1000;
        var graceSeconds = player.GetFreeRoamGraceTimeLeft(context.Time, true) / 1000 - movementSeconds;
        // Whoever goes home early gives up the rest.
        if (player.IsFreeRoamMovementAllowed(context.Time))
            player.FreeRoamExtendedTimeEndTimestamp = context.Time;
        context.AnalyticsManager.Analytics.RecordField("free_roaming_seconds_left", movementSeconds);
        context.AnalyticsManager.Analytics.RecordField("grace_period_seconds_left", Math.Max(0, graceSeconds));
    }
}
