namespace Ashmere.Model;

/// <summary>A member's rank. What each rank may do is in the game data's table of the same name.</summary>
public enum GuildRank
{
    None = 0,
    Member = 1,
    Officer = 2,
    Elder = 3,
    CoLeader = 4,
    Leader = 5,
}
