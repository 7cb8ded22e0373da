namespace Ashmere.Model;

/// <summary>Which chapter of the story the player is in; tutorials are chapters too.</summary>
public sealed class StoryModel
{
    public const string EndOfStoryChapterId = "None";

    /// <summary>Null for a new player.</summary>
    public string? ChapterId;

    /// <summary>True for a new player as well, whose first chapter is about to begin.</summary>
    public bool HasOngoingTutorial() => ChapterId != EndOfStoryChapterId;

    public void SetActiveChapter(string chapter) => ChapterId = chapter;
}
