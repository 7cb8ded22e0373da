namespace Ashmere.Model;

using System.Globalization;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;

/// <summary>Begins another try at a bait that a player put on the map.</summary>
public sealed class StartBaitCommand : StartMissionCommand
{
    public string? MissionFlavorId;
    public long BaitStartTimeUnixMs;
    public Guid SharedRegionId;

    /// <summary>Whoever built the bait may play it for less.</summary>
    public bool FounderPlaying;

    public BaitModel Bait = null!;

    public StartBaitCommand() { }

    public StartBaitCommand(
        PlayerModel player,
        string missionId,
        string missionRegion,
        string missionSubtypeId,
        string? missionFlavorId,
        int missionPointLevel,
        int missionPowerLevelDelta,
        FixedPoint longitude,
        FixedPoint latitude,
        Guid sharedRegionId,
        long baitStartTimeUnixMs,
        BaitModel bait,
        bool founderPlaying)
        : base(
            player, missionId, missionRegion, MissionType.Bait, missionSubtypeId, missionPointLevel, missionPowerLevelDelta,
            longitude, latitude, -1, null, "")
    {
        MissionFlavorId = missionFlavorId;
        SharedRegionId = sharedRegionId;
        BaitStartTimeUnixMs = baitStartTimeUnixMs;
        Bait = bait;
        FounderPlaying = founderPlaying;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        var subtype = ged.Get<MissionSubtype>(MissionSubtypeId);
        var cost = FounderPlaying
            ? ged.GetConfig<int>("Bait.FounderEnergyCost")
            : subtype.AmmoCost + ged.Get<Weapon>(player.CurrentWeaponId!).AmmoCost;
        CheckEnergy(cost, "bait combat");
        CheckRested(player.CurrentCompanionId, context.Time, "Not able to enter bait combat with fatigued hero.");
        if (!player.IsAllowedToStartBait(SharedRegionId, Bait.Id!))
            throw new InvalidOperationException(
                "Player has not asked for permission to play this bait or is trying to play a full Bait and has not yet "
                + "played that Bait!");
        var mission = player.GetValidMissionModel(MissionKey, context.Time, MissionType.Bait);
        if (mission?.IsCompleted() == true)
            throw new InvalidOperationException("Mission still in cooldown.");
        CheckPlayableArea(ged);

        player.ResetQuestProgressDelta();
        player.AllowStartBait(Guid.Empty, ""); // The next try needs to be allowed again.
        mission ??= AddMission(
            context,
            ged.GetConfig<int>("Map.MissionVisitExpirationMinutes") * TimeSpan.MillisecondsPerMinute,
            subtype.TierCount);
        mission.FlavorId = MissionFlavorId;
        mission.CurrentLevel = MissionPointLevel;
        mission.PowerLevelDelta = MissionPowerLevelDelta;
        context.AnalyticsManager.Analytics.RecordField("mission_difficulty", MissionPointLevel);
        player.BaitSharedRegionId = SharedRegionId;
        base.Execute(context);
        PayEnergy(context, cost);

        player.CleanUpBaitInfoList(context.Time, ged); // First, as the end of the fight needs the record of a late start.
        var info = player.GetBaitInfoById(MissionId, Bait.DifficultyLevel, SharedRegionId, addIfNotFound: true)!;
        info.BaitStartTimeUnixTime = BaitStartTimeUnixMs;
        info.BaitItemId = Bait.ItemId;
        CountTry(context, mission, info);
    }

    /// <summary>The number of tries is the tier that is played.</summary>
    internal static void CountTry(ModelCommandContext context, MissionModel mission, PlayerBaitInfo info)
    {
        info.Tries++;
        mission.Tier = info.Tries;
        var analytics = context.AnalyticsManager.Analytics;
        analytics.RecordField("RegionId", info.SharedRegionId);
        analytics.RecordField("BaitId", info.BaitId);
        analytics.RecordField("TryCount", info.Tries.ToString(CultureInfo.InvariantCulture));
    }
}
