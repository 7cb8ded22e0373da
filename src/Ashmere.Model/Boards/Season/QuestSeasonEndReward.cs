namespace Ashmere.Model;

public sealed class QuestSeasonEndReward
{
    public string? GachaName;
    public int GachaLevel;
    public int TierLevel;
    public string? SeasonId;
}
