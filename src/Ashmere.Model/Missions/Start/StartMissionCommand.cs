namespace Ashmere.Model;

using Ashmere.Model.Content;
using Ashmere.Model.Storyline;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>
/// Begins a mission and takes what it costs. Each kind checks first, then sees to it that the mission is among those
/// that the player visited, and leaves the rest to this command.
/// </summary>
public abstract class StartMissionCommand : ModelCommand, ILocationAwareCommand, IDesyncCheckingCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string MissionId = null!;

    /// <summary>The id of the map region.</summary>
    public string MissionRegion = null!;

    public MissionType MissionType;

    /// <summary>The level that the map shows.</summary>
    public int MissionPointLevel;

    public string MissionSubtypeId = null!;
    public int MissionPowerLevelDelta;
    public FixedPoint MissionLongitude;
    public FixedPoint MissionLatitude;

    /// <summary>Where the device was; null when it didn't tell.</summary>
    public CommandLocationInfo? Location;

    /// <summary>-1 outside the storyline.</summary>
    public int StorylineMissionUid;

    public List<string>? ForcedCompanionsIds;
    public string? ForcedWeaponId;

    protected StartMissionCommand() { }

    protected StartMissionCommand(
        PlayerModel player,
        string missionId,
        string missionRegionId,
        MissionType missionType,
        string missionSubtypeId,
        int missionPointLevel,
        int missionPowerLevelDelta,
        FixedPoint longitude,
        FixedPoint latitude,
        int storylineMissionUid,
        List<string>? forcedCompanionsIds,
        string? forcedWeaponId)
    {
        Player = new ModelRef<PlayerModel>(player);
        MissionId = missionId;
        MissionRegion = missionRegionId;
        MissionType = missionType;
        MissionSubtypeId = missionSubtypeId;
        MissionPointLevel = missionPointLevel;
        MissionPowerLevelDelta = missionPowerLevelDelta;
        MissionLongitude = longitude;
        MissionLatitude = latitude;
        Location = CommandLocationInfo.ProvideLocation();
        StorylineMissionUid = storylineMissionUid;
        ForcedCompanionsIds = forcedCompanionsIds;
        ForcedWeaponId = forcedWeaponId;
    }

    /// <summary>The first companion that the mission asks for, or the empty text.</summary>
    public string ForcedCompanionId => ForcedCompanionsIds is [var first, ..] ? first : "";

    protected string MissionKey => $"{MissionRegion}/{MissionId}";

    /// <summary>Makes the visited mission the one in play.</summary>
    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var analytics = context.AnalyticsManager;
        var log = context.VexoContext.LoggingService;
        log.Debug(() => "Starting a mission");
        analytics.Scope.StartScope((ulong)context.Time);
        Location?.SaveToAnalytics(analytics.Analytics);
        analytics.RegisterAnalyzable(player, null);
        analytics.Analytics.RecordField("visited_mission_key", MissionKey);

        var mission = player.VisitedMissions[MissionKey];
        player.Mission = new ModelRef<MissionModel>(mission);
        mission.StorylineMissionUid = mission.Type == MissionType.Storyline ? StorylineMissionUid : -1;
        log.Debug(() => $"Started {mission.Type} {mission.Id} Level {mission.CurrentLevel}");
        HandleFatigue(context);

        // Who goes on to the next mission gives up the last reward of the one before.
        player.UnclaimedInfestedSite = null;

        analytics.RegisterAnalyzable(mission, null);
        analytics.Analytics.RecordField(
            "player_current_power_level", player.GetCurrentPowerLevel(ged, ForcedCompanionId, ForcedWeaponId));
        analytics.Analytics.RecordField("player_power_level", PlayerModelHelpers.GetPowerLevel(player, ged));
        if (Location != null && !mission.IsTournamentMission)
            analytics.Analytics.RecordField(
                "mission_distance_from_player",
                new GeoCoordinates((double)Location.Longitude, (double)Location.Latitude)
                    .DistanceTo(new GeoCoordinates((double)mission.Longitude, (double)mission.Latitude)));
        if (player.IsVisitingRallyFlag())
        {
            analytics.Analytics.RecordField("GuildId", player.GuildId);
            analytics.Analytics.RecordField("RallyFlagId", player.CurrentlyVisitedRallyFlagId);
        }
        if (mission.IsStoryline && ged.StorylineLookup.GetMissionByUid(StorylineMissionUid) is { } chapterMission)
        {
            player.StorylineProgress?.MarkMissionAsStarted(chapterMission.Uid);
            StorylineAnalytics.RecordMissionIdentifiers(analytics.Analytics, chapterMission);
        }
    }

    public virtual CommandLocationInfo? GetLocation() => Location;

    public virtual Model GetModelForDesyncCheck() => Player.Ref;

    /// <summary>Tires the companion who comes along. Fights against raiders tire at their end, by the wounds.</summary>
    public virtual void HandleFatigue(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var subtype = ged.Get<MissionSubtype>(MissionSubtypeId);
        var type = MissionType == MissionType.Storyline ? subtype.MissionType : MissionType;
        if (type is MissionType.Stash or MissionType.HumanRaiders or MissionType.HumanBoss or MissionType.Pvp or MissionType.LocationAdSupplyDrop)
            return;

        var minutes = type == MissionType.Bait
            ? ged.GetConfig<int>("Combat.BaitFatigueMinutes")
            : ged.GetPlayerLevel(player.Mission!.Ref.CurrentLevel).FatigueCooldownMinutes;
        var companionId = player.GetItemIdIfAvailable(ForcedCompanionId, player.CurrentCompanionId);
        var hero = player.GetHero(companionId);
        if (hero == null)
        {
            player.Heroes.Add(hero = context.ModelService.Create<HeroModel>());
            hero.Id = companionId;
        }

        var fatigue = new HeroAddFatigueParameters(
            subtype.InitialFatigue * minutes * (int)TimeSpan.MillisecondsPerMinute / 100);
        player.TalentEvents.OnHeroAddFatigue.Invoke(fatigue, companionId);
        // A stash can be opened with a tired companion, who doesn't recover by that.
        hero.FatiguedUntilUtcUnixMs = Math.Max(hero.FatiguedUntilUtcUnixMs, context.Time + (long)fatigue.Fatigue);
    }

    protected void CheckPlayableArea(Ged ged)
    {
        if (Player.Ref.Checkpoints.AreVirtualMissionsCompleted
            && !PlayableAreaValidator.IsPointInPlayableArea(MissionLongitude, MissionLatitude, ged))
            throw new InvalidOperationException(
                $"Mission {MissionId} at (lat {MissionLatitude.ToString()} lon {MissionLongitude.ToString()}) "
                + "is not in whitelisted area");
    }

    protected void CheckEnergy(int cost, string place)
    {
        if (Player.Ref.GetItem(CurrencyHelpers.Ammo) is not { } energy || energy.Amount < cost)
            throw new InvalidOperationException($"Player does not have enough {CurrencyHelpers.Ammo} to enter the {place}.");
    }

    protected void CheckRested(string? heroId, long time, string message)
    {
        if (Player.Ref.GetHero(heroId)?.FatiguedUntilUtcUnixMs > time)
            throw new InvalidOperationException(message);
    }

    protected void PayEnergy(ModelCommandContext context, int cost)
    {
        var player = Player.Ref;
        var energy = player.GetItem(CurrencyHelpers.Ammo)!;
        context.AnalyticsManager.RegisterAnalyzable(energy, null);

        // Energy comes back only below the cap, so its clock starts here.
        if (energy.Amount >= player.GetItemSoftCap(CurrencyHelpers.Ammo, context.GetGed()))
            player.EnergyRegeneratedTimestamp = context.Time;
        energy.ConsumeAmount(cost);
        player.LastMissionEnergyCost = cost;
    }

    /// <summary>Enters a new mission under the key, in place of one that ran out.</summary>
    protected MissionModel AddMission(ModelCommandContext context, long lifetime, int tierCount)
    {
        var player = Player.Ref;
        player.RemoveVisitedMission(context.ModelService, MissionKey);
        var mission = context.ModelService.Create<MissionModel>();
        mission.Initialize(
            MissionId,
            context.Time + lifetime,
            MissionType,
            MissionLongitude,
            MissionLatitude,
            MissionSubtypeId,
            PlayerModelHelpers.GetPowerLevel(player, context.GetGed()),
            MissionPointLevel,
            MissionPowerLevelDelta,
            tier: 1,
            tierCount,
            DifficultyLevel.Easy,
            StorylineMissionUid,
            ForcedCompanionsIds,
            ForcedWeaponId,
            isTournamentMission: false);
        mission.BegunTime = context.Time;
        player.VisitedMissions.Add(MissionKey, mission);
        return mission;
    }

    /// <summary>A mission of the day is remembered at least until its point becomes another one.</summary>
    protected long GetLifetime(ModelCommandContext context, MissionPlacement placement, long respawnTime) =>
        placement.Dynamic
            ? Math.Max(
                respawnTime,
                MissionModelHelpers.GetNextSubtypeChangeTimestamp(context.Time, context.GetGed(), MissionType, MissionId)
                    - context.Time)
            : respawnTime;
}
