namespace Korvane.Engine;

using System.Collections;

/// <summary>
/// An object with a rectangle, to be written as a tree: `new UiNode("Sheet") { new UiShape { … }, new UiNode("Title")
/// { … }.Top(24) }.Fill()`. Copies are plain scene objects.
/// </summary>
public sealed class UiNode(string name = "") : SceneObject(name, new UiRect()), IEnumerable<SceneEntity>
{
    /// <summary>Adds a child, in its place among the others.</summary>
    public void Add(SceneObject child) => AddChild(child);

    IEnumerator<SceneEntity> IEnumerable<SceneEntity>.GetEnumerator() =>
        Components.Concat<SceneEntity>(Transform.Children.Select(c => c.Owner)).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<SceneEntity>)this).GetEnumerator();
}
