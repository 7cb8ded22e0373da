namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Uses a map item to bring back the won missions around the player.</summary>
public sealed class ResetMissionsCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public GeoCoordinates PlayerLocation;

    public ResetMissionsCommand() { }

    public ResetMissionsCommand(PlayerModel player, GeoCoordinates playerLocation)
    {
        Player = new ModelRef<PlayerModel>(player);
        PlayerLocation = playerLocation;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!player.HasFarhavenMaps())
            throw new InvalidOperationException(
                "Tried to use farhaven map when there are no farhaven maps in inventory");

        var missions = new List<MissionModel>();
        player.GetResetableMissionsInCooldown(context.GetGed(), PlayerLocation, context.Time, missions);
        if (missions.Count == 0)
            return;
        foreach (var mission in missions)
            mission.ExpireTimeUtcUnixMs = 0;
        context.AnalyticsManager.Analytics.RecordField("ResetMissions_Count", missions.Count);

        // The first time is free.
        if (player.Checkpoints.IsPassed(Checkpoint.FarhavenMapTutorialCompleted))
            player.ConsumeFarhavenMap();
        else
            player.Checkpoints.SetPassed(Checkpoint.FarhavenMapTutorialCompleted, context.Time);
    }
}
