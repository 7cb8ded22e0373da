namespace Ashmere.Model;

/// <summary>The kinds of system messages, and what they tell.</summary>
public static class ChatConstants
{
    public const string QuestBoardSeasonNotification = "QuestSeason";
    public const string TimeLeft = "TimeLeft";
    public const string SeasonId = "SeasonId";
    public const string GuildRewardNotification = "GuildReward";
}
