using Korvane.Engine;

namespace Ashmere.StoryEngine;

/// <summary>A hand that shows what to do with a finger.</summary>
internal static class Gesture
{
    /// <summary>Null in a game without designers' assets.</summary>
    public static SceneObject? Show(SceneObject? template) => template == null ? null : World.Current.Copy(template);

    public static void Hide(ref SceneObject? hand)
    {
        hand.Alive()?.Destroy();
        hand = null;
    }
}
