namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Begins a fight that the first hour tells of, as often as it is told.</summary>
public sealed class StartTutorialMissionCommand : StartMissionCommand
{
    private const int VisitPowerLevel = 1000;

    public string? MissionFlavorId;
    public string? MissionLayoutId;
    public string? MissionGachaName;

    public StartTutorialMissionCommand() { }

    public StartTutorialMissionCommand(
        PlayerModel player,
        string missionId,
        string? missionFlavorId,
        string? missionLayoutId,
        string? gachaName,
        MissionType missionType,
        string missionSubtypeId,
        int missionPointLevel)
        : base(player, missionId, "TutorialRegion", missionType, missionSubtypeId, missionPointLevel, 0, 0, 0, -1, null, "")
    {
        MissionFlavorId = missionFlavorId;
        MissionLayoutId = missionLayoutId;
        MissionGachaName = gachaName;
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        var placement = ged.Get<MissionPlacement>(MissionType.ToString());
        _ = ged.Get<MissionSubtype>(MissionSubtypeId);
        CheckPlayableArea(ged);

        Player.Ref.ResetQuestProgressDelta();
        context.AnalyticsManager.TrackAnalytics = false;
        var mission = AddMission(context, placement.RespawnMinutes * TimeSpan.MillisecondsPerMinute, 1);
        mission.VisitPlayerPowerLevel = VisitPowerLevel;
        mission.FlavorId = MissionFlavorId;
        mission.LayoutId = MissionLayoutId;
        mission.GachaName = MissionGachaName;
        base.Execute(context);
        Player.Ref.LastMissionEnergyCost = 0;
    }
}
