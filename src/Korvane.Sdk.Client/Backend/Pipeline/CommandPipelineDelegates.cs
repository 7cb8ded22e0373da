namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

// The signatures of the pipeline's events, kept together as the one list of what it tells the game.
public delegate void SessionCreatedDelegate(IPrimaryModel primaryModel, string applicationVersion);

public delegate void DeviceTokenCreatedDelegate(byte[] token);

public delegate void ServiceTokensCreatedDelegate(Dictionary<string, string> tokens);

public delegate void ServerStatusDelegate(ServerStatus status);

public delegate void ErrorDelegate(SdkTransportError error, string message);

/// <param name="timestamp">How far the clock went back, as a negative number of milliseconds.</param>
/// <param name="message">A text for the log.</param>
public delegate void DeviceTimeEarlierThanPreviousCommandDelegate(long timestamp, string message);

public delegate void SharedMessageDelegate(Guid brokerId, long sequence, Guid senderId, ISharedMessage message);

public delegate void SubscribeBrokerDelegate(Guid id, long brokerSequence, long requestId);

public delegate void UnsubscribeBrokerDelegate(Guid id);

public delegate void GetLeaderboardDelegate(string id, int count, int skip, List<LeaderboardEntry> entries);

/// <param name="requestId">The id that the request had.</param>
/// <param name="responseStatus">Whether the leaderboard could answer.</param>
/// <param name="leaderboardId">The leaderboard that was asked.</param>
/// <param name="leaderboardEntryId">The entry that was looked for.</param>
/// <param name="leaderboardEntryIndex">The entry's place, or -1 when there is no answer.</param>
public delegate void LeaderboardGetEntryIndexDelegate(
    long requestId, LeaderboardResponseStatus responseStatus, string leaderboardId, string leaderboardEntryId, int leaderboardEntryIndex);

public delegate void ModerationResponseDelegate(Moderation.ModerationResponse response);

public delegate void CommandPipelineEventDelegate(CommandPipelineEventArgs eventArgs);
