/*
 * Keeps the lines of the guild chat and sends the player's own lines and read marks through the
 * pipeline. OnSubscribeBroker answers a subscription: it ties a new chat to a guild that has none,
 * or completes a join and requests the latest history. OnSharedMessage turns what arrives into
 * ChatMessage entries and raises Message. Both work with _sendJoinMessageAfterSequenceNo, so that
 * the player's greeting follows the lines that were there before him.
 */
namespace Ashmere.Client.Services;

using Korvane.Sdk.DebugMenu;

/// <summary>The guild's chat: its lines, and which of them are new to the player.</summary>
public sealed partial class GuildController
{
    /// <summary>
    /// No line reaches this number, so the comparison in OnSharedMessage fails while no greeting is
    /// due.
    /// </summary>
    private const long NoJoinMessageDue = long.MaxValue;
    private const int HistoryLength = 100;

    /// <summary>When this line of the chat has come, the player says hello.</summary>
    private long _sendJoinMessageAfterSequenceNo = NoJoinMessageDue;

    private long _joinLeaveMessageExpirationMs = 24 * HourMs;

    public event Action<ChatMessage>? Message;

    /// <summary>The player has written or read.</summary>
    public event Action? MessagesRead;

    public event Action? ChatButtonRefresh;

    /// <summary>In the order in which they came.</summary>
    public List<ChatMessage> Messages { get; } = [];

    public Guid CurrentChatBrokerId => Guild?.ChatBrokerId ?? Guid.Empty;

    public long LastMessageSeenTime => Player.LastChatMessageTimestamp;

    /// <summary>
    /// Relies on Messages being in order: it skips up to the first line later than the last one
    /// seen and counts from there, leaving out muted senders. With 200 seen and lines at 100, 200,
    /// 300 and 400, it gives 2, or 1 if one of the last two is muted.
    /// </summary>
    public int NewMessageCount =>
        Messages.SkipWhile(line => line.Message.Time <= LastMessageSeenTime).Count(line => !Player.IsMuted(line.SenderId));

    public void SendChatMessage(string msg)
    {
        Pipeline.ExecuteCommand(new ChatModelCommand(Player, CurrentChatBrokerId, msg));
        MessagesRead?.Invoke();
    }

    public void MarkAllChatMessagesAsRead()
    {
        // An empty chat doesn't match the pattern. Without something newer no command is sent, so
        // this can be called as often as a screen likes.
        if (Messages is not [.., { Message.Time: var newest }] || newest <= LastMessageSeenTime)
            return;
        Pipeline.ExecuteCommand(new SetLastMessageTimeCommand(Player, newest));
        MessagesRead?.Invoke();
    }

    public void RefreshChatButton() => ChatButtonRefresh?.Invoke();

    public void ClearMessages(Guid broker) => Messages.RemoveAll(line => line.BrokerId == broker);

    /// <summary>A line that only this device sees.</summary>
    [DebugMenuDropdown(500, nameof(GetDebugTimes), "Guild/Chat Line")]
    public void DebugChatMessage(DateTime timestamp, string msg)
    {
        if (msg.Length == 0)
            msg = $"Debug message from {NameGenerationHelpers.GenerateDefaultPlayerName(Guid.Empty)} at {timestamp.ToLocalTime()}";
        // DateTimeOffset takes a time of unspecified kind as local; those from GetDebugTimes are
        // UTC and keep their moment.
        var message = new ChatSharedMessage { Time = new DateTimeOffset(timestamp).ToUnixTimeMilliseconds(), Message = msg };
        Add(new ChatMessage(message, Guid.Empty, CurrentChatBrokerId, 0, FeedItemBehaviour.FeedItemType.ChatMessageTheirs));
    }

    internal static Dictionary<object, string> GetDebugTimes() => new()
    {
        [DateTime.UtcNow] = "Now",
        [DateTime.UtcNow.AddHours(-1)] = "An hour ago",
        [DateTime.UtcNow.AddDays(-1)] = "Yesterday",
    };

    private void OnSubscribeBroker(Guid id, long sequence, long requestId)
    {
        // The guild has no chat yet and this answers the request for one. Only the new id is
        // stored; the state stays as it is.
        if (Guild is { } founded && founded.ChatBrokerId == Guid.Empty && requestId == SubscribeGuildChatSharedCommand.RequestId)
        {
            s_log.Debug(() => $"OnSubscribeBroker {id} (Guild Chat Broker) sequence {sequence}");
            Pipeline.ExecuteCommand(new SetGuildChatCommand(Player, GuildId, id));
            return;
        }

        // Remembers the chat's last number at the time of joining. The greeting waits until that
        // line has come in with the history.
        if (GuildState == GuildState.Joining)
        {
            s_log.Debug(() => $"OnSubscribeBroker {id} Finishing guild join.");
            _sendJoinMessageAfterSequenceNo = sequence;
        }

        // A subscription that arrives while the player is leaving must not bring him back to
        // Normal.
        if (GuildState != GuildState.Leaving)
        {
            ChangeState(GuildState.Normal);
            s_log.Debug(() => $"OnSubscribeBroker {id} sequence {sequence}");
        }

        // The state changes above apply to any broker; greeting and history are for the guild's
        // own chat alone.
        if (id != CurrentChatBrokerId || id == Guid.Empty)
            return;
        // An empty chat has no line that could trigger the greeting, so it goes out at once.
        if (_sendJoinMessageAfterSequenceNo == 0)
            SendJoinChatMessage();
        // Asks for about the last hundred lines: at 250 it requests 150 to 250, at 40 it requests
        // 0 to 40.
        if (sequence > 0)
            Pipeline.ExecuteCommand(new SyncBrokerCommand
            {
                Guid = id, FromSequenceNumber = long.Max(sequence - HistoryLength, 0), ToSequenceNumber = sequence,
            });
    }

    private void OnSharedMessage(Guid brokerId, long sequenceId, Guid senderId, ISharedMessage message)
    {
        var line = (SharedMessageWithTime)message;
        // After a while nobody needs to know who came and went.
        if (line is not JoinLeaveChatSharedMessage || line.Time + _joinLeaveMessageExpirationMs >= Pipeline.Time)
            Add(new ChatMessage(
                line, senderId, brokerId, sequenceId,
                line is SystemChatSharedMessage ? FeedItemBehaviour.FeedItemType.ChatMessageSystemTemplate
                : IsCurrentPlayer(senderId) ? FeedItemBehaviour.FeedItemType.ChatMessageMine
                : FeedItemBehaviour.FeedItemType.ChatMessageTheirs));
        // Stands outside the age check, so the greeting is sent even if the awaited line was an
        // old join or leave notice that isn't shown.
        if (sequenceId == _sendJoinMessageAfterSequenceNo)
            SendJoinChatMessage();
    }

    /// <summary>
    /// The line is in the list before the event, so a handler that reads Messages or
    /// NewMessageCount finds it counted.
    /// </summary>
    private void Add(ChatMessage line)
    {
        Messages.Add(line);
        Message?.Invoke(line);
    }

    private void SendJoinChatMessage()
    {
        if (!IsEnabled(GameFeature.ChatJoinLeaveMessages))
            return;
        // Cleared before the command, so that the same number arriving again doesn't greet twice.
        _sendJoinMessageAfterSequenceNo = NoJoinMessageDue;
        Pipeline.ExecuteCommand(new JoinChatModelCommand(Player, CurrentChatBrokerId, Text("Guild.Join.Chat.Notification")));
        MessagesRead?.Invoke();
    }

    /// <param name="Message">As it came.</param>
    /// <param name="SenderId">Empty for a line of the developers' menu.</param>
    /// <param name="BrokerId">The chat it belongs to.</param>
    /// <param name="SequenceId">Its number there.</param>
    /// <param name="FeedItemType">How it is shown.</param>
    public sealed record ChatMessage(
        SharedMessageWithTime Message, Guid SenderId, Guid BrokerId, long SequenceId, FeedItemBehaviour.FeedItemType FeedItemType);
}
