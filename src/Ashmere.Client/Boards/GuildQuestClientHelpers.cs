namespace Ashmere.GuildQuest;

public static class GuildQuestClientHelpers
{
    public static string GetSeasonTitle(string? seasonId) => Localization.Instance.GetText("GuildQuest.Season." + seasonId);

    /// <summary>What came with the game. Some seasons come again, with the year behind their name.</summary>
    public static Sprite? GetSeasonGround(string seasonId) => QuestBoardAssetHolder.Instance.GetQuestBoardBackground(seasonId.TrimEnd([.. "0123456789"]));
}
