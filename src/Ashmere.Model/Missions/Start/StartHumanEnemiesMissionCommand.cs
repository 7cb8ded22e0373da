namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Begins a fight of the player's team against raiders, or the next tier of their base.</summary>
public sealed class StartHumanEnemiesMissionCommand : StartMapMissionCommand
{
    public string? MissionLayoutId;

    public StartHumanEnemiesMissionCommand() { }

    public StartHumanEnemiesMissionCommand(
        PlayerModel player,
        string missionId,
        string missionRegion,
        string missionSubtypeId,
        MissionType missionType,
        string? missionLayoutId,
        int missionPointLevel,
        int missionPowerLevelDelta,
        FixedPoint longitude,
        FixedPoint latitude,
        int storylineMissionUid,
        List<string>? forcedCompanionsIds,
        string? forcedWeaponId)
        : base(
            player, missionId, missionRegion, missionType, missionSubtypeId, missionPointLevel, missionPowerLevelDelta,
            longitude, latitude, storylineMissionUid, forcedCompanionsIds, forcedWeaponId) =>
        MissionLayoutId = missionLayoutId;

    protected override FakeLocationMarkers? FindMarker(Ged ged) => null;

    protected override void CheckFatigue(ModelCommandContext context)
    {
        foreach (var heroId in Player.Ref.GetAttackTeamInInventory(ForcedCompanionsIds))
            CheckRested(heroId, context.Time, "Not able to enter encounter with fatigued hero.");
    }

    protected override void Resume(MissionModel mission)
    {
        mission.LayoutId = MissionLayoutId;
        mission.CurrentLevel = MissionPointLevel;
        mission.PowerLevelDelta = MissionPowerLevelDelta;
    }

    protected override void Initialize(MissionModel mission, FakeLocationMarkers? marker) =>
        mission.LayoutId = MissionLayoutId;
}
