namespace Vexo.Sdk;

/// <summary>All leaderboards of a small backend. They are stored like a shared model, though no game loads them.</summary>
public sealed class LeaderboardsModel : SharedModel
{
    /// <summary>By leaderboard, the score of each entry.</summary>
    public OrderedDictionary<string, OrderedDictionary<string, int>> Scores { get; set; } = [];
}
