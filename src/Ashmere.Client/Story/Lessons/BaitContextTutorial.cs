namespace Ashmere.StoryEngine;

/// <summary>The player has a bait.</summary>
public sealed class BaitContextTutorial() : PictureTutorial(SimpleTutorialType.Bait, Checkpoint.BaitTutorialCompleted);
