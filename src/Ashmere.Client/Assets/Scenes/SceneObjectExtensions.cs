namespace Ashmere.Client.Services;

public static class SceneObjectExtensions
{
    /// <summary>The child of that name, made when it is missing.</summary>
    public static SceneObject EnsureChild(this SceneObject parent, string childName, Action<SceneObject>? onCreate = null)
    {
        if (parent.Find(childName) is { } child)
            return child;

        child = parent.AddChild(new SceneObject(childName));
        onCreate?.Invoke(child);
        return child;
    }

    public static SceneObject ClearChildren(this SceneObject parent)
    {
        foreach (var child in parent.Transform.Children.ToArray())
            child.Owner.Destroy();
        return parent;
    }

    /// <summary>With all that is below it.</summary>
    public static void MoveToLayer(this SceneObject root, int layer)
    {
        root.Layer = layer;
        foreach (var child in root.Transform.Children)
            child.Owner.MoveToLayer(layer);
    }
}
