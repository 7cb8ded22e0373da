using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>What the player did for his guild's board.</summary>
public sealed partial class TopFeed
{
    public void PostQuestTaskSoloMessage(
        string description, int completionAmount, int completionAmountBest, int completionAmountMax, int completionAmountGain, string taskNumber,
        Sprite? taskIcon, float bestProgress, float soloProgress, float bestProgressGain, float soloProgressGain) =>
        PostNote(MessageType.Default, $"{description}\n{completionAmount}/{completionAmountMax}");

    public void PostQuestTaskGroupMessage(
        string description, int completionAmount, int completionAmountMax, int completionAmountGain, string taskNumber,
        Sprite? taskIcon, float groupProgress, float soloProgress, float groupProgressGain, float soloProgressGain) =>
        PostNote(MessageType.Default, $"{description}\n{completionAmount}/{completionAmountMax}");
}
