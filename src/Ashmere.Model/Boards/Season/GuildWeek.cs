namespace Ashmere.Model;

/// <summary>A week of the guild's boards, and where the guild stood in it.</summary>
public sealed class GuildWeek
{
    public List<GuildQuestTierBoard> Boards = [];
    public int Tier;
    public int CompletedBoards;
    public string? SeasonId;
    public long SeasonStartedTime;
    public string? SeasonRewardName;
    public int SeasonRewardLevel;
    public int ScoreOfPreviousWeeks;
    public int LatestKnownScore;
    public string? PreviousSeasonId;
    public int PreviousSeasonScore;
}
