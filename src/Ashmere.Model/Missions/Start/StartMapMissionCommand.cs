namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Begins a fight at a point of the map, for energy.</summary>
public abstract class StartMapMissionCommand : StartMissionCommand
{
    protected StartMapMissionCommand() { }

    protected StartMapMissionCommand(
        PlayerModel player,
        string missionId,
        string missionRegion,
        MissionType missionType,
        string missionSubtypeId,
        int missionPointLevel,
        int missionPowerLevelDelta,
        FixedPoint longitude,
        FixedPoint latitude,
        int storylineMissionUid,
        List<string>? forcedCompanionsIds,
        string? forcedWeaponId)
        : base(
            player, missionId, missionRegion, missionType, missionSubtypeId, missionPointLevel, missionPowerLevelDelta,
            longitude, latitude, storylineMissionUid, forcedCompanionsIds, forcedWeaponId)
    {
    }

    protected virtual string CooldownMessage => "Mission still in cooldown.";

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var subtype = ged.Get<MissionSubtype>(MissionSubtypeId);
        var placement = ged.Get<MissionPlacement>(MissionType.ToString());
        var marker = FindMarker(ged);
        var weaponId = player.GetItemIdIfAvailable(ForcedWeaponId, player.CurrentWeaponId);
        var cost = subtype.AmmoCost + ged.Get<Weapon>(weaponId).AmmoCost;
        CheckEnergy(cost, "encounter");
        CheckFatigue(context);
        var mission = player.GetValidMissionModel(MissionKey, context.Time, MissionType);
        if (mission?.IsCompleted() == true)
            throw new InvalidOperationException(CooldownMessage);
        CheckPlayableArea(ged);

        player.ResetQuestProgressDelta();
        if (mission != null)
            Resume(mission);
        else
            Initialize(
                AddMission(context, GetLifetime(context, placement, GetRespawnTime(ged, placement)), subtype.TierCount),
                marker);
        context.AnalyticsManager.Analytics.RecordField("mission_difficulty", MissionPointLevel);
        base.Execute(context);
        PayEnergy(context, cost);
    }

    /// <summary>The marker of a staged place, which may give other rewards; null out in the world.</summary>
    protected virtual FakeLocationMarkers? FindMarker(Ged ged) =>
        Player.Ref.IsVisitingFakeLocation() ? ged.Get<FakeLocationMarkers>(MissionId) : null;

    protected virtual long GetRespawnTime(Ged ged, MissionPlacement placement) =>
        placement.RespawnMinutes * TimeSpan.MillisecondsPerMinute;

    protected abstract void CheckFatigue(ModelCommandContext context);

    /// <summary>Takes over what changed at the point since the player was here.</summary>
    protected abstract void Resume(MissionModel mission);

    protected abstract void Initialize(MissionModel mission, FakeLocationMarkers? marker);
}
