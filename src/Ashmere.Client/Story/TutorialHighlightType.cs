namespace Ashmere.StoryEngine;

public enum TutorialHighlightType
{
    Rings = 0,
    Rectangle = 1,
}
