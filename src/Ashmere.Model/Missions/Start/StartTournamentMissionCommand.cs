namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Begins the next stage of an attempt at a tournament.</summary>
public sealed class StartTournamentMissionCommand : StartMissionCommand
{
    public StartTournamentMissionCommand() { }

    /// <param name="missionId">Names the tournament, the division, the round and the attempt.</param>
    public StartTournamentMissionCommand(
        PlayerModel player,
        string missionId,
        string missionSubtypeId,
        int missionPowerLevelDelta,
        FixedPoint longitude,
        FixedPoint latitude,
        string companionId,
        string weaponId)
        : base(
            player, missionId, TournamentConstants.TournamentRegionId, MissionType.Bait, missionSubtypeId, 1,
            missionPowerLevelDelta, longitude, latitude, -1, [companionId], weaponId)
    {
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!TournamentParser.TryParseMissionId(MissionId, out var tournament, out var division, out var roundIndex, out _))
            throw new Exception($"TournamentMission with invalid Id:{MissionId}");
        if (!ged.TournamentLookup.TryGet(tournament, division, roundIndex, out var round))
            throw new InvalidOperationException($"Invalid Tournament Combat {MissionId}");
        var state = round.GetState(context.Time);
        if (state != TournamentDivisionRoundState.Ongoing)
            throw new InvalidOperationException($"Invalid Tournament Round state {state} on Combat {MissionId}");
        var companionId = player.GetItemIdIfAvailable(ForcedCompanionId, player.CurrentCompanionId);
        CheckRested(companionId, context.Time, $"Not able to enter tournament combat with fatigued hero.{companionId}");
        var subtype = ged.Get<MissionSubtype>(MissionSubtypeId);
        var mission = player.GetValidMissionModel(MissionKey, context.Time, MissionType.Bait);
        if (mission?.IsCompleted() == true)
            throw new InvalidOperationException("Tournament Attempt is already completed");
        CheckPlayableArea(ged);
        if (!player.HasTournamentAttemptItem(ged.TournamentLookup, tournament))
            player.ConsumeTournamentTicketItem(ged.TournamentLookup, tournament); // Fails without a ticket.

        player.ResetQuestProgressDelta();
        if (mission == null)
        {
            mission = AddMission(context, round.TimeRange.End - context.Time, subtype.TierCount);
            mission.Difficulty = (DifficultyLevel)subtype.StaticDifficulty;
            mission.IsTournamentMission = true;
        }
        mission.ForcedCompanionsIds = ForcedCompanionsIds;
        mission.ForcedWeaponId = ForcedWeaponId;
        mission.FlavorId = BaitHelpers.GetFirstFlavorIdWithFlavorType(ged, subtype.UseMissionFlavor);
        mission.CurrentLevel = MissionPointLevel;
        mission.PowerLevelDelta = MissionPowerLevelDelta;
        context.AnalyticsManager.Analytics.RecordField("mission_difficulty", MissionPointLevel);
        player.BaitSharedRegionId = Guid.Empty;
        base.Execute(context);
        player.LastMissionEnergyCost = 0;

        player.CleanUpBaitInfoList(context.Time, ged);
        var info = player.GetBaitInfoById(MissionId, mission.Difficulty, Guid.Empty, addIfNotFound: true)!;
        info.BaitStartTimeUnixTime = round.TimeRange.End;
        info.BaitItemId = MissionSubtypeId;
        var analytics = context.AnalyticsManager;
        TournamentAnalytics.RecordTournamentPath(analytics, tournament, division, roundIndex, player, -1);
        TournamentAnalytics.RecordTournamentStageLoadout(analytics, ForcedCompanionId, ForcedWeaponId);
        TournamentAnalytics.RecordTournamentLoadoutMultiplier(analytics, player.GetLoadoutMultiplier(ged, tournament, round));
        StartBaitCommand.CountTry(context, mission, info);
    }
}
