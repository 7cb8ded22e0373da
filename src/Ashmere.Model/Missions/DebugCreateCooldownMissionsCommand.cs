namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Lets a mission rest as if the player had just been there, for whoever looks at the map.</summary>
public sealed class DebugCreateCooldownMissionsCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string MissionId = null!;
    public string MissionRegion = null!;
    public MissionType MissionType;
    public int MissionPointLevel;
    public string MissionSubtypeId = null!;
    public int MissionPowerLevelDelta;
    public string? MissionFlavorId;
    public FixedPoint MissionLongitude;
    public FixedPoint MissionLatitude;
    public CommandLocationInfo? Location;

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        var player = Player.Ref;
        var ged = context.GetGed();
        var respawnMinutes = ged.Get<MissionPlacement>(MissionType.ToString()).RespawnMinutes;
        var key = $"{MissionRegion}/{MissionId}";
        player.RemoveVisitedMission(context.ModelService, key);
        var mission = context.ModelService.Create<MissionModel>();
        mission.Initialize(
            MissionId,
            context.Time + respawnMinutes * TimeSpan.MillisecondsPerMinute,
            MissionType,
            MissionLongitude,
            MissionLatitude,
            MissionSubtypeId,
            PlayerModelHelpers.GetPowerLevel(player, ged),
            MissionPointLevel,
            MissionPowerLevelDelta,
            // Past its only one.
            tier: 2,
            tierCount: 1,
            DifficultyLevel.Easy,
            storylineMissionUid: -1,
            forcedCompanionsIds: null,
            forcedWeaponId: "",
            isTournamentMission: false);
        mission.FlavorId = MissionFlavorId;
        player.VisitedMissions.Add(key, mission);
    }
}
