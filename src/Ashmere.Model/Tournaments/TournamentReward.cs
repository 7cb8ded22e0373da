namespace Ashmere.Model;

/// <summary>A reward of a tournament that the player hasn't seen yet.</summary>
public sealed class TournamentReward
{
    public string? LeaderboardId;

    /// <summary>From 0; -1 for none.</summary>
    public int PlayerRank;

    public bool PlayerWasPromoted;
    public GachaModel? Gacha;
}
