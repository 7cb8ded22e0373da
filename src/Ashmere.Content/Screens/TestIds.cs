namespace Ashmere.Content.Screens;

using Ashmere.Test;

/// <summary>Lets test runners and scripts find parts of screens, whatever language they speak.</summary>
internal static class TestIds
{
    /// <param name="id">One of <see cref="UIElements"/>.</param>
    public static T TestId<T>(this T node, string id, bool isShared = false) where T : SceneObject
    {
        var names = id.Split('.');
        return node.With(new UIElement
        {
            ElementId = id, ElementType = names is [_, "Action", _] ? UIElementType.Action : UIElementType.Default, SceneName = names[0], Id = names[^1],
            IsSharedTemplate = isShared,
        });
    }
}
