namespace Ashmere.StoryEngine;

/// <summary>A lesson that comes when it is due. All that it doesn't close stays as the player has it.</summary>
public abstract class ContextTutorial : ScriptedChapter
{
    /// <summary>What would lead away from the lesson.</summary>
    protected virtual ReadOnlySpan<GameFeature> Closed => [];

    public override bool IsEnabled(GameFeature feature) => !Closed.Contains(feature) && IsUnlocked(feature);

    protected static void End()
    {
        StopPointing();
        StopTalking();
        Story.EndOfStory(true);
    }
}
