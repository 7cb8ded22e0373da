namespace Ashmere.StoryEngine;

/// <summary>
/// A step of the first-time experience or a tutorial. While it runs it decides which features are open and can change
/// how the game behaves. Its class name is its identity in saves.
/// </summary>
public abstract class StoryChapter
{
    public virtual bool IsEnabled(GameFeature feature) => true;

    /// <summary>Anything but null rigs the feature; the type depends on it.</summary>
    public virtual object? GetRigParameter(RiggedFeature feature) => null;

    /// <summary>Called for everything that happens while the chapter runs.</summary>
    public virtual void Event(GameEvent e, object? parameters)
    {
    }

    /// <summary>The chapter's script.</summary>
    public virtual IEnumerator StorySequence()
    {
        yield return null;
    }
}
