namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Ends a fight of a single tier, against rotlings or raiders.</summary>
public sealed class EndEncounterMissionCommand : EndMissionCommand
{
    public EndEncounterMissionCommand() { }

    public EndEncounterMissionCommand(PlayerModel player, bool isVictory, bool arEnabled)
        : base(player, isVictory, arEnabled)
    {
    }

    public override void Execute(ModelCommandContext context)
    {
        Begin(context);
        var ged = context.GetGed();
        var type = Mission.GetUnwrappedBaseMissionType(ged);
        if (IsVictory)
            Win(context, ged, type);
        if (type == MissionType.HumanRaiders)
            HandleRaiderMissionFatigue(context);
        ReportProgress(context, ged);
        base.Execute(context);
    }

    private void Win(ModelCommandContext context, Ged ged, MissionType type)
    {
        var player = Player.Ref;
        var mission = Mission;
        var subtype = ged.Get<MissionSubtype>(mission.MissionSubtypeId!);
        var placement = ged.Get<MissionPlacement>(mission.Type.ToString());
        var overrideGacha = string.IsNullOrEmpty(mission.OverrideCompletionGachaId)
            ? null : ged.Get<Gacha>(mission.OverrideCompletionGachaId);

        // Harder missions come to those who lose nobody.
        var key = type == MissionType.Encounter ? BlackboardModel.LocksEncounterLevelWon : BlackboardModel.LocksRaiderLevelWon;
        if ((Combat.Rescuees?.Count ?? 0) == Combat.GetAliveRescuees().Count
            && player.Blackboard.GetCounter(key, 0) < mission.CurrentLevel)
            player.Blackboard.SetCounter(key, mission.CurrentLevel);

        mission.Tier++;
        mission.VisitPlayerPowerLevel = PlayerModelHelpers.GetPowerLevel(player, ged);
        mission.ExpireTimeUtcUnixMs = subtype.IsFTUEMission
            ? long.MaxValue
            : context.Time
                + player.GetEasierRespawnTime(ged, placement.RespawnMinutes * TimeSpan.MillisecondsPerMinute);
        HandleGacha(context, ged, overrideGacha?.Name ?? mission.GachaName, overrideGacha?.Level ?? mission.CurrentLevel);
    }
}
