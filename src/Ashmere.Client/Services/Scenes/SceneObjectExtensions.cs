using Korvane.Engine;

namespace Ashmere.Client.Services;

public static class SceneObjectExtensions
{
    /// <summary>With all that is below it.</summary>
    public static void MoveToLayer(this SceneObject root, int layer)
    {
        root.Layer = layer;
        foreach (Transform child in root.Transform.Children)
            child.Owner.MoveToLayer(layer);
    }
}
