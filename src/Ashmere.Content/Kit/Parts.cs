namespace Ashmere.Content;

/// <summary>Reaches the parts of the kit's nodes while a tree is written.</summary>
public static class Parts
{
    /// <summary>
    /// Hands out a component that sits on the node or below it: `Button("Buy").Out(out UiButton buy)`. Where there are
    /// several, the name of the part chooses: `Avatar(null, 1).Out(out UiImage portrait, "Portrait")`.
    /// </summary>
    public static TNode Out<TNode, T>(this TNode node, out T component, string part = "")
        where TNode : SceneObject
        where T : SceneComponent
    {
        component = (part.Length > 0 ? node.Find(part) : node)?.GetBelow<T>(includeInactive: true)
            ?? throw new InvalidOperationException($"'{node.Name}' has no {typeof(T).Name} {part}, and nothing below it.");
        return node;
    }
}
