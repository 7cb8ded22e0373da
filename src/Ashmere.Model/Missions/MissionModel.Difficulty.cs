namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

// The level of a mission follows the levels that the player has won and the strength of the player's cards.
public sealed partial class MissionModel
{
    public TimeSpan GetCooldownTime(long nowUnixMs, Ged ged) =>
        TimeSpan.FromMilliseconds(Math.Max(0, ExpireTimeUtcUnixMs - nowUnixMs));

    public bool IsCooldownTimerActive(long nowUnixMs, Ged ged) => ExpireTimeUtcUnixMs > nowUnixMs;

    /// <summary>The highest level at which missions of that type are offered now.</summary>
    public static int GetCurrentMaxLevel(MissionType missionType, PlayerModel player, Ged ged)
    {
        if (missionType > MissionType.Storyline)
            throw new NotImplementedException();
        if (missionType == MissionType.Storyline)
            return 0;
        if (GetProgressKeys(missionType) is not var (levelWonKey, reductionKey))
            return 1;

        var reduction = IsReductionEnabled(player, ged) ? player.Blackboard.GetFixedPointValue(reductionKey, 0) : 0;
        return Math.Max(2, player.Blackboard.GetCounter(levelWonKey, 1) - Floor(reduction) + 1);
    }

    /// <summary>Draws a level. Most points of a region stay in the player's range, some lead on to the next level.</summary>
    /// <param name="frequency">Of that many points one leads on.</param>
    public static int GenerateDefaultDifficulty(
        PlayerModel player,
        Ged ged,
        MissionType missionType,
        int battleLevelWon,
        FixedPoint battleLevelWonReduction,
        int playerPowerLevel,
        int useRegionIndex,
        int frequency,
        RandomModel random)
    {
        var row = ged.GetPlayerLevel(playerPowerLevel);
        var low = Math.Max(1, Math.Min(battleLevelWon, playerPowerLevel) - row.MinMissionLevelModifier);
        var high = Math.Max(1, Math.Min(battleLevelWon, playerPowerLevel) + row.MaxMissionLevelModifier);
        if (useRegionIndex % frequency != 0)
        {
            var level = low + random.Next(Math.Max(1, high - low + 1));
            return Math.Max(1, Math.Min(level, GetCurrentMaxLevel(missionType, player, ged)));
        }

        if (high == 1 || high == battleLevelWon + row.MaxMissionLevelModifier)
            return GetCurrentMaxLevel(missionType, player, ged);
        var reduction = IsReductionEnabled(player, ged) ? Floor(battleLevelWonReduction) : 0;
        var nextLevel = high + random.Next(Math.Max(1, battleLevelWon + 1 - high)) + 1 - reduction;
        return Math.Min(Math.Max(high, nextLevel), GetCurrentMaxLevel(missionType, player, ged));
    }

    /// <summary>The level of a mission point; it stays the same for one cycle of the point's subtype.</summary>
    public static int GenerateDifficultyLevel(
        Ged ged,
        long subtypeCycle,
        PlayerModel player,
        int playerPowerLevel,
        string id,
        MissionType missionType,
        MissionSubtype missionSubtype,
        int regionIndex,
        int frequencyRandomSeed,
        int storylineMissionUid)
    {
        if (missionSubtype.StaticDifficulty > 0)
            return missionSubtype.StaticDifficulty;

        var frequency = ged.Get<MissionPlacement>(missionType.ToString()).LevelProgressFrequency;
        var offset = new RandomModel(frequencyRandomSeed).Next(frequency);
        var random = new RandomModel((int)subtypeCycle + id.GetFnv1aHashCode());

        // Bosses have no progress of their own; they are as strong as the raiders.
        var progressType = missionType == MissionType.HumanBoss ? MissionType.HumanRaiders : missionType;
        if (GetProgressKeys(progressType) is not var (levelWonKey, reductionKey))
            return -1;
        var blackboard = player.Blackboard;
        var defaultLevel = progressType switch
        {
            MissionType.HumanRaiders => ged.GetConfig<int>("HumanEnemies.DefaultRaiderLevelsWon"),
            MissionType.RaiderBase => player.GetDefaultRaiderBaseLevel(ged),
            _ => 0,
        };
        return GenerateDefaultDifficulty(
            player,
            ged,
            missionType,
            blackboard.GetCounter(levelWonKey, defaultLevel),
            blackboard.GetFixedPointValue(reductionKey, 0),
            playerPowerLevel,
            regionIndex + offset,
            frequency,
            random);
    }

    /// <summary>Where the blackboard keeps the highest level won and its reduction; null for types without progress.</summary>
    internal static (string LevelWon, string Reduction)? GetProgressKeys(MissionType missionType) => missionType switch
    {
        MissionType.InfestedSite or MissionType.DynamicInfestedSite =>
            (BlackboardModel.LocksInfestedLevelWon, BlackboardModel.InfestedLevelReduction),
        MissionType.Encounter or MissionType.DynamicEncounter =>
            (BlackboardModel.LocksEncounterLevelWon, BlackboardModel.EncounterLevelReduction),
        MissionType.HumanRaiders => (BlackboardModel.LocksRaiderLevelWon, BlackboardModel.RaiderLevelReduction),
        MissionType.RaiderBase => (BlackboardModel.LocksRaiderBaseLevelWon, BlackboardModel.RaiderBaseLevelReduction),
        _ => null,
    };

    private static bool IsReductionEnabled(PlayerModel player, Ged ged) =>
        FeatureUnlock.IsEnabled(player, ged, GameFeature.MissionDifficultyReduction);

    private static int Floor(FixedPoint value) => (int)FixedPoint.Floor(value);
}
