namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Lets the player move the avatar by hand for a while, for one fuel.</summary>
public sealed class StartFreeRoamCommand : ModelCommand
{
    private const string MovementTime = "FreeRoam.Fuel.BaseLifespan";

    public ModelRef<PlayerModel> Player = null!;

    public StartFreeRoamCommand() { }

    public StartFreeRoamCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();

        // While the avatar may move, a second fuel would be lost with the time that is left.
        if (!FeatureUnlock.IsEnabled(player, ged, GameFeature.FreeRoamMode)
            || (player.IsFreeRoaming && player.IsFreeRoamMovementAllowed(context.Time)))
            return;
        if (player.HasFreeRoamLeft(context.Time))
        {
            player.IsFreeRoaming = true;
            return;
        }
        if (player.GetFreeRoamCount() < 1)
            throw new InvalidOperationException("Player dont have FreeRoam items to start the mode");

        var movementTime = ged.GetConfig<long>(MovementTime) + player.GetDurationIncrease(MovementTime, ged) * 1000;
        var graceTime = ged.GetConfig<long>("FreeRoam.NoFuel.BaseLifespan");
        player.ConsumeFreeRoamFuel();
        player.FreeRoamStartedTimestamp = context.Time;
        player.FreeRoamEndedTimestamp = context.Time + movementTime;
        player.FreeRoamExtendedTimeEndTimestamp = player.FreeRoamEndedTimestamp + graceTime;
        player.IsFreeRoaming = true;
        context.AnalyticsManager.Analytics.RecordField("free_roaming_seconds_left", movementTime / 1000);
        context.AnalyticsManager.Analytics.RecordField("grace_period_seconds_left", graceTime / 1000);
    }
}
