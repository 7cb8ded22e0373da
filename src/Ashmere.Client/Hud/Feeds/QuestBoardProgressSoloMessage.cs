namespace Ashmere.UX;

/// <summary>The same for a task that everybody does alone. It also tells how far the best member is.</summary>
public sealed class QuestBoardProgressSoloMessage : QuestBoardProgressGroupMessage
{
    public required UiText CompletionBest { get; set; }
}
