namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

/// <summary>The reward that a score at a bait has reached, and the one to reach next.</summary>
public sealed class BaitByScore
{
    /// <summary>Whether there is no better reward.</summary>
    public bool IsMaxLevel;

    public Bait? CurrentBait { get; set; }

    public Bait? NextBait { get; set; }

    public int CurrentRewardLevel => CurrentBait?.RewardLevel ?? 1;

    public int NextRewardLevel => NextBait?.RewardLevel ?? 1;

    public int NextScoreRequirement => NextBait?.ScoreRequirement ?? 0;

    /// <summary>How much of the way to the next reward a score has done: from 0 to 1.</summary>
    public float GetNextLevelUnit(Ged ged, FixedPoint score) =>
        IsMaxLevel ? 1 : Math.Clamp(BaitHelpers.GetNextLevelUnit(ged, NextBait, score), 0, 1);
}
