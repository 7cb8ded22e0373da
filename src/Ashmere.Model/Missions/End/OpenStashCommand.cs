namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Opens a chest on the map: a mission that is won as soon as it begins.</summary>
public sealed class OpenStashCommand : StartMissionCommand
{
    public OpenStashCommand() { }

    public OpenStashCommand(
        PlayerModel player,
        string missionId,
        string missionRegionId,
        string missionSubtypeId,
        MissionType missionType,
        int missionPointLevel,
        int missionPowerLevelDelta,
        FixedPoint longitude,
        FixedPoint latitude)
        : base(
            player, missionId, missionRegionId, missionType, missionSubtypeId, missionPointLevel, missionPowerLevelDelta,
            longitude, latitude, -1, null, "")
    {
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var mission = player.GetValidMissionModel(MissionKey, context.Time, MissionType);
        if (mission?.IsCompleted() == true)
            throw new InvalidOperationException("Mission still in cooldown.");
        CheckPlayableArea(ged);
        var subtype = ged.Get<MissionSubtype>(MissionSubtypeId);
        var placement = ged.Get<MissionPlacement>(MissionType.ToString());

        player.ResetQuestProgressDelta();
        if (mission != null)
        {
            mission.Tier++;
            mission.PowerLevelDelta = MissionPowerLevelDelta;
        }
        else
            AddOpenedStash(context, placement);
        Reward(context, subtype);
        base.Execute(context);
        player.Mission = null;
        player.LastMissionEnergyCost = 0;
    }

    private void AddOpenedStash(ModelCommandContext context, MissionPlacement placement)
    {
        var lifetime = GetLifetime(context, placement, placement.RespawnMinutes * TimeSpan.MillisecondsPerMinute);
        var mission = AddMission(context, lifetime, 1);
        mission.StartLevel = mission.CurrentLevel = mission.VisitPlayerPowerLevel;
        mission.VisitPlayerPowerLevel = MissionPowerLevelDelta;
        mission.PowerLevelDelta = 1;
        mission.Tier = 2;
    }

    private void Reward(ModelCommandContext context, MissionSubtype subtype)
    {
        var player = Player.Ref;
        var random = player.StashRewardRandom ??= new RandomModel(0);
        var gacha = context
            .CreateGachaGenerator(player, subtype.CompletionGacha, 1, random.State, GachaSource.OpenStash)
            .GetGacha();
        player.TalentEvents.OnOpenStash.Invoke(new GachaParameters(random, gacha, []), null);
        player.AwardedRewards.Add(gacha);
        random.Next();
        player.Blackboard.IncreaseCounter(BlackboardModel.CounterStashCollected, 1);
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData { MissionId = MissionId, QuestHooks = [QuestHook.ClearStash], Count = 1 },
            Player,
            context);
        UpdateQuestProgressHelper.ExecuteUpdates(new UpdateQuestProgressData(gacha, context.GetGed()), Player, context);
    }
}
