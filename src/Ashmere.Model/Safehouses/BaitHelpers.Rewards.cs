namespace Ashmere.Model;

using System.Diagnostics.CodeAnalysis;
using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public static partial class BaitHelpers
{
    private const string DefaultType = "Easy";

    public static string GetBaitDurationConfigKey(DifficultyLevel difficulty) => $"Bait{difficulty}.Timer";

    /// <summary>How many milliseconds a bait of that difficulty can be played.</summary>
    public static long GetBaitDuration(Ged ged, DifficultyLevel difficulty) =>
        ged.GetConfig<int>(GetBaitDurationConfigKey(difficulty)) * TimeSpan.MillisecondsPerMinute;

    public static DifficultyLevel GetBaitDifficultyById(Ged ged, string baitId) =>
        (DifficultyLevel)ged.Get<MissionSubtype>(baitId).StaticDifficulty;

    public static string GetFirstFlavorIdWithFlavorType(Ged ged, string? flavorType) =>
        string.IsNullOrEmpty(flavorType)
            ? DefaultType
            : ged.Where<MissionFlavor>(null).Find(flavor => flavor.FlavorType == flavorType)?.Id ?? DefaultType;

    /// <summary>The rows of that kind of bait that bring a reward.</summary>
    public static List<Bait> GetValidBaitList(Ged ged, string baitType) =>
        ged.Where<Bait>(bait => bait.BaitType == baitType && !string.IsNullOrEmpty(bait.RewardGacha));

    public static void FindBaitByScore(
        Ged ged, FixedPoint playerScore, string baitType, Action<BaitByScore> onSuccess, Action<string> onError)
    {
        var rewards = GetRewards(ged, baitType);
        if (rewards.Count == 0)
        {
            onError($"No baits were found for Bait Type: {baitType}");
            return;
        }

        var index = FindReached(rewards, playerScore);
        onSuccess(new BaitByScore
        {
            CurrentBait = rewards[index],
            NextBait = rewards[Math.Max(0, index - 1)],
            IsMaxLevel = index == 0,
        });
    }

    public static bool TryToGetCurrentBait(
        Ged ged, FixedPoint playerScore, string baitType, [NotNullWhen(true)] out Bait? bait)
    {
        var rewards = GetRewards(ged, baitType);
        bait = rewards.Count == 0 ? null : rewards[FindReached(rewards, playerScore)];
        return bait != null;
    }

    /// <summary>How far the score is on the way from the reward before to this one: from 0 to 1.</summary>
    public static float GetNextLevelUnit(Ged ged, Bait? bait, FixedPoint score)
    {
        if (bait is not { ScoreRequirement: >= 1 })
            return 0;
        var previousRequirement = bait.RewardLevel < 2
            ? 0
            : ged.Where<Bait>(null)
                .First(row => row.BaitType == bait.BaitType && row.RewardLevel == bait.RewardLevel - 1)
                .ScoreRequirement;
        return (float)(score - previousRequirement) / (bait.ScoreRequirement - previousRequirement);
    }

    /// <summary>The best reward first.</summary>
    private static List<Bait> GetRewards(Ged ged, string baitType) =>
        [.. GetValidBaitList(ged, baitType).OrderByDescending(bait => bait.ScoreRequirement)];

    /// <summary>Nobody leaves with less than the smallest reward.</summary>
    private static int FindReached(List<Bait> rewards, FixedPoint score) =>
        rewards.FindIndex(bait => bait.ScoreRequirement <= score) is >= 0 and var index ? index : rewards.Count - 1;
}
