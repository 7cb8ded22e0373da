namespace Ashmere.Model;

public sealed class QuestSeasonEndReward
{
    public string? GachaName;
    public int GachaLevel;
    public int TierLevel;
    public string? SeasonId;

    /// <summary>For somebody who was away when a season before it ended.</summary>
    public QuestSeasonEndReward? Earlier;
}
