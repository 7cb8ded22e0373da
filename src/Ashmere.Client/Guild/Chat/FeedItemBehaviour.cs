using Korvane.Engine;

namespace Ashmere.UX;

/// <summary>A row of the guild's chat.</summary>
public abstract class FeedItemBehaviour : SceneComponent
{
    /// <summary>How a row looks.</summary>
    public enum FeedItemType
    {
        ChatMessageMine = 0,
        ChatMessageTheirs = 1,
        ChatMessageSystemTemplate = 2,
    }
}
