namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Begins the next tier of an infested site.</summary>
public sealed class StartInfestedCommand : StartMapMissionCommand
{
    public string? MissionFlavorId;

    /// <summary>Empty to draw a layout for each tier.</summary>
    public string? OverrideLayoutId;

    public StartInfestedCommand() { }

    public StartInfestedCommand(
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

    protected override string CooldownMessage => "Mission still on cooldown.";

    protected override void CheckFatigue(ModelCommandContext context) => CheckRested(
        Player.Ref.GetItemIdIfAvailable(ForcedCompanionId, Player.Ref.CurrentCompanionId),
        context.Time,
        "Not able to enter encounter with fatigued hero.");

    // The level is the one to which the won tiers led.
    protected override void Resume(MissionModel mission) => mission.PowerLevelDelta = MissionPowerLevelDelta;

    protected override void Initialize(MissionModel mission, FakeLocationMarkers? marker)
    {
        mission.FlavorId = MissionFlavorId;
        mission.LayoutId = OverrideLayoutId;
        mission.RetainTierLayout = !string.IsNullOrEmpty(OverrideLayoutId);
        mission.OverrideCompletionGachaId = marker?.OverrideGachaID ?? "";
        mission.OverrideIntermediateGachaId = marker?.OverrideIntermediateGachaId ?? "";
    }
}
