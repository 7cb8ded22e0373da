namespace Ashmere.UX;

/// <summary>A row of the guild's chat. Rows are used again and again for the lines in sight.</summary>
public abstract class FeedItemBehaviour : SceneComponent
{
    /// <summary>How a line looks.</summary>
    public enum FeedItemType
    {
        ChatMessageMine = 0,
        ChatMessageTheirs = 1,
        ChatMessageSystemTemplate = 2,
    }
}
