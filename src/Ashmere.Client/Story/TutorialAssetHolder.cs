namespace Ashmere.StoryEngine;

using Korvane.Sdk.Core;

/// <summary>The designers' part of lessons.</summary>
public sealed class TutorialAssetHolder : AssetHolder<TutorialAssetHolder>
{
    /// <summary>With a canvas of its own, over everything.</summary>
    public SceneObject? TutorialHighlight { get; init; }

    /// <summary>Hands that show a gesture, each with a canvas of its own.</summary>
    public SceneObject? TutorialGesturePan { get; init; }
    public SceneObject? TutorialGesturePinch { get; init; }
    public SceneObject? TutotialFreeRoamGesture { get; init; }
}
