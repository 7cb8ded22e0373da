namespace Ashmere.Content;

/// <summary>Sets its children up in a line, the first in the middle of the left edge and the last in that of the right one.</summary>
public sealed class Spread : UiComponent
{
    protected override void OnChildrenChanged()
    {
        var last = Transform.ChildCount - 1;
        for (var i = 0; i <= last; i++)
        {
            if (Transform.Children[i] is UiRect child)
                child.AnchorMin = child.AnchorMax = new Vector2(last == 0 ? 0.5f : (float)i / last, 0.5f);
        }
    }
}
