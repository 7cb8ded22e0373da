namespace Ashmere.Content.Screens;

using Ashmere.StoryEngine;

/// <summary>Hides the signs of the map that it would cut.</summary>
internal sealed class SignCover : SceneComponent
{
    protected override void OnFrame() => StoryManager.Instance?.MapController?.CoverSigns(Owner.Rect());
}
