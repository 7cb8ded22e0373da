namespace Ashmere.StoryEngine;

/// <summary>Sits on one of the graphics that a highlight can show.</summary>
public sealed class TutorialHighlightDefinition : SceneComponent
{
    public TutorialHighlightType Type { get; set; }

    /// <summary>Takes the size of what it points at.</summary>
    public bool ScaleToTarget { get; set; }
}
