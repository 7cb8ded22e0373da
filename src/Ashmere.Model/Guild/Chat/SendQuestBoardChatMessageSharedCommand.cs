namespace Ashmere.Model;

using System.Globalization;
using Korvane.Sdk.ModelFramework;

/// <summary>The ending board tells the guild when the next season begins.</summary>
public sealed class SendQuestBoardChatMessageSharedCommand : SharedCommand
{
    public string MessageType = "";
    public Guid ChatBrokerId;
    public long Time;
    public long NextSeasonStartTime;

    public override void Execute(SharedCommandContext context)
    {
        if (MessageType == ChatConstants.QuestBoardSeasonNotification)
            context.PublishMessage(ChatBrokerId, new SystemChatSharedMessage
            {
                MessageType = MessageType,
                Data = new OrderedDictionary<string, string>
                {
                    [ChatConstants.TimeLeft] = (NextSeasonStartTime - Time).ToString(CultureInfo.InvariantCulture),
                    [ChatConstants.SeasonId] = ((QuestBoardModel)context.SharedModel).SeasonId ?? "",
                },
                Time = Time,
            });
    }
}
