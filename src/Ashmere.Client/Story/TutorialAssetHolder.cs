using Korvane.Engine;
using Korvane.Sdk.Core;

namespace Ashmere.StoryEngine;

/// <summary>The designers' part of lessons.</summary>
public sealed class TutorialAssetHolder : AssetHolder<TutorialAssetHolder>
{
    /// <summary>With a canvas of its own, over everything.</summary>
    public SceneObject? TutorialHighlight { get; init; }
}
