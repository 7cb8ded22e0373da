namespace Ashmere.Model;

using Ashmere.Model.Content;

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
}
