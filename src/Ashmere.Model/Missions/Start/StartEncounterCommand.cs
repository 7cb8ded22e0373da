namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Begins a single fight.</summary>
public sealed class StartEncounterCommand : StartMapMissionCommand
{
    public string? MissionFlavorId;

    /// <summary>Empty to draw a layout.</summary>
    public string? OverrideLayoutId;

    public StartEncounterCommand() { }

    public StartEncounterCommand(
        PlayerModel player,
        string missionId,
        string missionRegion,
        string missionSubtypeId,
        MissionType missionType,
        string? missionFlavorId,
        int missionPointLevel,
        int missionPowerLevelDelta,
        FixedPoint longitude,
        FixedPoint latitude,
        string? overrideLayoutId,
        int storylineMissionUid,
        string? forcedCompanionId,
        string? forcedWeaponId)
        : base(
            player, missionId, missionRegion, missionType, missionSubtypeId, missionPointLevel, missionPowerLevelDelta,
            longitude, latitude, storylineMissionUid, [forcedCompanionId!], forcedWeaponId)
    {
        MissionFlavorId = missionFlavorId;
        OverrideLayoutId = overrideLayoutId;
    }

    protected override long GetRespawnTime(Ged ged, MissionPlacement placement) =>
        Player.Ref.GetEasierRespawnTime(ged, base.GetRespawnTime(ged, placement));

    protected override void CheckFatigue(ModelCommandContext context)
    {
        var companionId = Player.Ref.GetItemIdIfAvailable(ForcedCompanionId, Player.Ref.CurrentCompanionId);
        CheckRested(companionId, context.Time, $"Not able to enter encounter with fatigued hero.{companionId}");
    }

    protected override void Resume(MissionModel mission)
    {
        mission.FlavorId = MissionFlavorId;
        mission.CurrentLevel = MissionPointLevel;
        mission.PowerLevelDelta = MissionPowerLevelDelta;
    }

    protected override void Initialize(MissionModel mission, FakeLocationMarkers? marker)
    {
        mission.TierCount = 1;
        mission.FlavorId = MissionFlavorId;
        mission.LayoutId = OverrideLayoutId;
        mission.OverrideCompletionGachaId = marker?.OverrideGachaID ?? "";
    }
}
