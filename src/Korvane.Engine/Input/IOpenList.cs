namespace Korvane.Engine;

/// <summary>A list that lies open to choose from. Arrows lead a mark from one to the next, and Enter takes the marked one.</summary>
public interface IOpenList
{
    UiRect Rect { get; }

    /// <param name="way">1 for the next, -1 for the one before.</param>
    void Lead(int way);

    void TakeMarked();
}
