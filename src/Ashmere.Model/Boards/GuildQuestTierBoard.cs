namespace Ashmere.Model;

/// <summary>A guild's board of one tier.</summary>
public sealed class GuildQuestTierBoard
{
    public int TierLevel;

    /// <summary>As the board reported it last.</summary>
    public int AccumulatedScore;

    public Guid BoardSharedModelId;
}
