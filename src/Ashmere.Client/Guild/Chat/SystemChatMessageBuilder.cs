namespace Ashmere.UX;

using System.Globalization;

/// <summary>Puts what the game itself says in the chat into the reader's language.</summary>
public static class SystemChatMessageBuilder
{
    private const string RewardId = "RewardId";

    public static string GetMessageTitle(SystemChatSharedMessage message) => Text($"SystemChatMessage.{message.MessageType}.Title");

    /// <param name="message">As it came.</param>
    /// <param name="speaker">Who it is about, or empty while that isn't known.</param>
    /// <param name="isSelf">It is about the reader.</param>
    public static string GetMessageBody(SystemChatSharedMessage message, string speaker, bool isSelf = false) => message.MessageType switch
    {
        // It may be read months later. Nobody knows yet when the calendar's last season ends. The others close some time before the next begins.
        ChatConstants.QuestBoardSeasonNotification => GetLongData(message, ChatConstants.TimeLeft) is > 0 and var left
            ? Text($"SystemChatMessage.{message.MessageType}.Body", GetSeason(message), DateTimeHelpers.PrettyDay(GetSeasonEnd(message) ?? message.Time + left))
            : Text($"SystemChatMessage.{message.MessageType}.LastBody", GetSeason(message)),
        ChatConstants.GuildRewardNotification when Ged.Instance.Find<GuildReward>(GetData(message, RewardId)) is { } reward =>
            TextHelpers.Tell(
                reward.MessageId, isSelf, TextHelpers.WithinSentence(Text($"{reward.Id}.Name")), speaker.Length > 0 ? speaker : PlayerInfoController.UnknownName,
                Text($"{reward.Id}.TooltipText")),
        _ => "",
    };

    public static string GetMessageBody(SystemChatSharedMessage message, Guid speakerId) =>
        GetMessageBody(message, NameGenerationHelpers.GenerateDefaultPlayerName(speakerId));

    public static string GetData(SystemChatSharedMessage message, string key) => message.Data.GetValueOrDefault(key) ?? "";

    public static long GetLongData(SystemChatSharedMessage message, string key) =>
        long.TryParse(GetData(message, key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>Null for a season that the calendar has dropped.</summary>
    private static long? GetSeasonEnd(SystemChatSharedMessage message) =>
        QuestHelpers.GetSeasonEndTime(GetData(message, ChatConstants.SeasonId), Ged.Instance) is > 0 and var end ? end : null;

    private static string GetSeason(SystemChatSharedMessage message) => Text($"GuildQuest.Season.{GetData(message, ChatConstants.SeasonId)}");

    private static string Text(string key, params object[] arguments) => Localization.Instance.GetText(key, arguments);
}
