namespace Ashmere.GuildQuest;

public static class GuildQuestClientHelpers
{
    public static string GetSeasonTitle(string? seasonId) => Localization.Instance.GetText("GuildQuest.Season." + seasonId);
}
