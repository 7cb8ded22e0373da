using Ashmere.Client.Services;
using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.Client;

/// <summary>How the tournament's screens look: the places that stand out on a leaderboard.</summary>
public sealed class TournamentAssetHolder : AssetHolder<TournamentAssetHolder>
{
    public List<RankStyle> RankStyles { get; set; } = [];
    public Color DefaultLeaderboardRankColor { get; set; } = Color.White;

    public RankStyle? GetRankStyle(int rank) => RankStyles.Find(style => style.Rank == rank);

    /// <param name="Rank">From 1.</param>
    /// <param name="Icon">What the place stands on, or nothing.</param>
    /// <param name="TextColor">That of the number.</param>
    /// <param name="CustomRewardBackgroundId">Stands behind the reward for the place.</param>
    public sealed record RankStyle(int Rank, Sprite? Icon, Color TextColor, string CustomRewardBackgroundId);
}
