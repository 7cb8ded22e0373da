namespace Ashmere.Model;

using Ashmere.Model.Combat;
using Ashmere.Model.Content;
using Ashmere.Model.Storyline;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// Closes the mission in play. Each kind gives what the fight has earned and leaves the rest to this command.
/// </summary>
public abstract class EndMissionCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public bool IsVictory;

    /// <summary>Whether the fight took place in the player's own room.</summary>
    public bool AREnabled;

    protected EndMissionCommand() { }

    protected EndMissionCommand(PlayerModel player, bool isVictory, bool arEnabled)
    {
        Player = new ModelRef<PlayerModel>(player);
        IsVictory = isVictory;
        AREnabled = arEnabled;
    }

    protected MissionModel Mission => Player.Ref.Mission!.Ref;

    protected CombatModel Combat => Player.Ref.Combat!;

    protected RandomModel Random => Player.Ref.MissionEndGachaRandom!;

    /// <summary>Writes down how the fight went and ends the mission.</summary>
    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var analytics = context.AnalyticsManager;
        var (mission, combat) = (Mission, Combat);
        if (IsVictory
            && mission.IsCompleted()
            && FeatureUnlock.IsEnabled(player, ged, GameFeature.MissionDifficultyReduction)
            && mission.StartLevel >= MissionModel.GetCurrentMaxLevel(mission.Type, player, ged))
            MissionDifficultyReductionCommand.ApplyDifficultyReductionPerWin(context, Player, mission.Type);

        analytics.RegisterAnalyzable(player, null);
        analytics.RegisterAnalyzable(combat, null);
        var kills = combat.KillCounts;
        foreach (var kill in kills)
            if (kill.RotlingType != RotlingType.None && !player.IntroducedRotlings.Contains(kill.RotlingType))
                player.IntroducedRotlings.Add(kill.RotlingType);
        var results = player.LastCombatResults = new CombatResults
        {
            MissionId = mission.Id,
            MissionSubtypeId = mission.MissionSubtypeId,
            TimeStamp = context.Time,
            Victorious = IsVictory,
            Rescuees = IsVictory ? [.. combat.GetAliveRescuees()] : [],
            ShotsFired = combat.ShotsFiredCounts,
            Headshots = combat.HeadshotKills,
            RotlingsKilled = kills.Where(kill => kill.RotlingType != RotlingType.None).Sum(kill => kill.Count),
            HumansKilled = kills.Where(kill => kill.IsHuman).Sum(kill => kill.Count),
            InfiniteModeWave = combat.InfiniteModeCurrentWave,
            Score = (int)combat.Score,
        };
        analytics.Analytics.RecordField("mission_id", mission.Id);
        analytics.Analytics.RecordField("victorious", IsVictory);
        analytics.Analytics.RecordField("alive_rescuees", results.Rescuees.Length);
        if (player.HasLeftHarbour(ged))
            CountForLife(results, mission.GetUnwrappedMissionType(ged));

        // A first tier that was lost can be tried again at once, as a new mission.
        if (!IsVictory && (mission.TierCount == 1 || mission.Tier == 1))
            player.RemoveVisitedMission(
                context.ModelService, player.VisitedMissions.First(visited => visited.Value == mission).Key);

        if (mission.IsStoryline && ged.StorylineLookup.GetMissionByUid(mission.StorylineMissionUid) is { } chapterMission)
        {
            var isFinished = IsVictory && mission.IsCompleted();
            if (isFinished)
                player.StorylineProgress!.MarkMissionAsFinished(ged.StorylineLookup, chapterMission.Uid);
            StorylineAnalytics.RecordMissionIdentifiers(analytics.Analytics, chapterMission);
            StorylineAnalytics.RecordMissionCompletion(analytics.Analytics, isFinished);
        }
        if (IsVictory)
            player.TalentEvents.OnEnergyReplenishment.Invoke(new EnergyReplenishmentParameters(player), null);
        player.Mission = null;

        // Those who heal after a fight heal everybody.
        combat.AliveCompanions.AddRange(combat.DeadCompanions);
        player.TalentEvents.OnEndMissionHeal.Invoke(new HeroHealParameters(combat, context.Time), null);
        analytics.Scope.EndScope();
    }

    /// <summary>Adds a reward for the end of a mission to those that wait for the player. Nobody opens an empty chest.</summary>
    internal static void Award(ModelCommandContext context, ModelRef<PlayerModel> playerRef, GachaModel gacha)
    {
        if (gacha.IsEmpty())
            return;
        var player = playerRef.Ref;
        var boostedItems = new HashSet<string>();
        player.TalentEvents.OnMissionEndGacha.Invoke(
            new GachaParameters(player.MissionEndGachaRandom!, gacha, boostedItems), null);
        player.TalentBoostedGachaItems = [.. boostedItems];
        player.AwardedRewards.Add(gacha);
        UpdateQuestProgressHelper.ExecuteUpdates(
            new UpdateQuestProgressData(gacha, context.GetGed()), playerRef, context);
    }

    protected void CheckMission()
    {
        if (Player.Ref.Mission == null || Player.Ref.Combat == null)
            throw new InvalidOperationException("Tried to end non-existent mission.");
    }

    /// <summary>Called first by each kind.</summary>
    protected void Begin(ModelCommandContext context)
    {
        CheckMission();
        var player = Player.Ref;
        player.MissionEndGachaRandom ??= new RandomModel(Mission.Id.GetFnv1aHashCode());
        context.AnalyticsManager.RegisterAnalyzable(player, null);
    }

    /// <param name="gachaName">Empty for the reward of the mission's subtype.</param>
    protected void HandleGacha(ModelCommandContext context, Ged ged, string? gachaName, int gachaLevel)
    {
        var player = Player.Ref;
        GachaModel? gacha;
        if (Mission.IsStoryline)
        {
            var chapterMission = ged.StorylineLookup.GetMissionByUid(Mission.StorylineMissionUid);
            if (player.StorylineProgress!.GetMissionCompletion(chapterMission) == StorylineMissionCompletion.Finished)
                return;
            gacha = player.StorylineProgress.GetMissionGacha(ged, player, chapterMission, context.Time);
        }
        else
        {
            if (string.IsNullOrEmpty(gachaName))
                gachaName = ged.Get<MissionSubtype>(Mission.MissionSubtypeId!).CompletionGacha;
            if (string.IsNullOrEmpty(gachaName))
                return;
            gacha = context
                .CreateGachaGenerator(player, gachaName, gachaLevel, Random.State, GachaSource.EndMission)
                .GetGacha();
        }
        Random.Next();
        if (gacha != null)
            Award(context, Player, gacha);
    }

    /// <summary>Tells the quests of a won fight.</summary>
    protected virtual void ReportProgress(ModelCommandContext context, Ged ged) =>
        ReportProgress(
            context, ged, true, Mission.IsHumanEnemiesMission() ? Combat.CompanionIds ?? [] : [Combat.CompanionId]);

    protected void ReportProgress(ModelCommandContext context, Ged ged, bool isCleared, IEnumerable<string> companionIds)
    {
        if (!IsVictory)
            return;
        var data = new UpdateQuestProgressData
        {
            MissionId = Mission.Id,
            MissionTag = ged.Get<MissionSubtype>(Mission.MissionSubtypeId!).Tags,
            MissionLevel = Mission.StartLevel,
            Count = 1,
            QuestHooks =
            [
                QuestHook.KillEnemy, QuestHook.HeadshotKill, QuestHook.GrenadeKill, QuestHook.DestructiblePropKill,
                QuestHook.WinBattle,
            ],
            Cards = CardWithAmount.GetListFromCards([Combat.WeaponId!, .. companionIds], ged),
            KillCounts = Combat.KillCounts,
            HeadshotKillCounts = Combat.HeadshotKillCounts,
            GrenadeKillCounts = Combat.GrenadeKillCounts,
            DestructiblePropKillCounts = Combat.DestructiblePropKillCounts,
        };
        if (isCleared)
            data.QuestHooks.Insert(0, QuestHook.ClearMission);
        Player.Ref.TalentEvents.OnMissionEndQuestProgress.Invoke(new QuestProgressParameters(Random, data), null);
        UpdateQuestProgressHelper.ExecuteUpdates(data, Player, context);
    }

    /// <summary>Fights against humans tire the companions by their wounds. Who fell needs the longest rest.</summary>
    protected void HandleRaiderMissionFatigue(ModelCommandContext context)
    {
        const int TiredByDefeat = 2;
        FixedPoint fullFatigue = context.GetGed().GetPlayerLevel(Mission.CurrentLevel).FatigueCooldownMinutes
            * (int)TimeSpan.MillisecondsPerMinute;
        var alive = Combat.AliveCompanions;
        var fallenByDefeat = IsVictory ? 0 : Math.Min(TiredByDefeat, alive.Count);
        foreach (var companion in Combat.DeadCompanions.Concat(alive.Take(fallenByDefeat)))
            Tire(companion, fullFatigue);
        foreach (var companion in alive.Skip(fallenByDefeat))
            Tire(
                companion,
                (companion.MaxHealth - FixedPoint.Max(companion.Health, 0)) / companion.MaxHealth * fullFatigue);

        void Tire(CombatHeroModel companion, FixedPoint fatigue)
        {
            if (companion.PersistentCompanionModel?.Ref is not { } hero)
                return;
            var parameters = new HeroAddFatigueParameters(fatigue);
            Player.Ref.TalentEvents.OnHeroAddFatigue.Invoke(parameters, companion.Id);
            hero.FatiguedUntilUtcUnixMs = context.Time + (long)parameters.Fatigue;
        }
    }

    private void CountForLife(CombatResults results, MissionType type)
    {
        var blackboard = Player.Ref.Blackboard;
        if (IsVictory)
        {
            blackboard.IncreaseCounter(BlackboardModel.CounterCombatsCompleted, 1);
            if (AREnabled)
                blackboard.IncreaseCounter(BlackboardModel.CounterARCombatsCompleted, 1);
            if (results.Rescuees!.Length > 0)
                blackboard.IncreaseCounter(BlackboardModel.CounterSurvivorsRescued, results.Rescuees.Length);
        }
        blackboard.IncreaseCounter(BlackboardModel.CounterRotlingsKilled, results.RotlingsKilled);
        blackboard.IncreaseCounter(BlackboardModel.CounterHumansKilled, results.HumansKilled);
        blackboard.IncreaseCounter(BlackboardModel.CounterShotsFired, results.ShotsFired);
        if (type != MissionType.Pvp)
            blackboard.IncreaseCounter(BlackboardModel.CounterMissionPlayed, 1);
        blackboard.IncreaseCounter(BlackboardModel.CounterCardUsed, Combat.WeaponId ?? "", 1);
        blackboard.IncreaseCounter(BlackboardModel.CounterCardUsed, Combat.CompanionId, 1);
    }
}
