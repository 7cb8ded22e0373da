namespace Ashmere.StoryEngine;

/// <summary>The player has a flare.</summary>
public sealed class FlareContextTutorial() : PictureTutorial(SimpleTutorialType.Flare, Checkpoint.FlareTutorialCompleted);
