/*
 * Searches the trees of scene objects by component type, by name or by label text. Type searches
 * without a parent cover the world's scenes and its survivors, while FindFromRoot and
 * GetAllUIElementsFromActiveScene look only in the active scene. The Find methods throw when
 * nothing matches, whereas TryToFind, HasMatchingText and the GetAll methods answer with false or
 * an empty list. Names and texts are both compared by TextMatcher, so the match type and the
 * filter work alike for them.
 */
namespace Ashmere.Test;

using System.Diagnostics.CodeAnalysis;
using Ashmere.Test.Extensions;
using Korvane.TestRunner;

/// <summary>Finds parts of the running game for test scripts. What isn't there is a <see cref="NoSuchUiElementException"/>.</summary>
public static class ObjectFinder
{
    /// <summary>
    /// Survivors comes last, so a match in a scene is preferred. The sequence is built anew at each
    /// use and thus follows scenes that come and go.
    /// </summary>
    private static IEnumerable<SceneObject> AllRoots => World.Current.Scenes.Append(World.Current.Survivors).SelectMany(scene => scene.Roots);

    /// <summary>
    /// The index is always valid, because FindAll throws rather than return an empty list.
    /// </summary>
    public static T Find<T>() where T : SceneComponent => FindAll<T>()[0];

    public static List<T> FindAll<T>() where T : SceneComponent =>
        OrFail(AllRoots.SelectMany(root => root.GetAllBelow<T>()).ToList(), "No object with type: '{0}' was found", typeof(T).FullName);

    /// <summary>
    /// Stops at the first root that has one, while Find collects the matches of all roots. The
    /// component is null exactly when the answer is false.
    /// </summary>
    public static bool TryToFind<T>([NotNullWhen(true)] out T? component) where T : SceneComponent =>
        (component = AllRoots.Select(root => root.GetBelow<T>()).FirstOrDefault(found => found != null)) != null;

    public static T FindFrom<T>(SceneObject parent) where T : SceneComponent =>
        parent.GetBelow<T>() ?? throw new NoSuchUiElementException("No object with type: '{0}' was found from parent: '{1}'", typeof(T).FullName, parent.Name);

    public static List<T> FindAllFrom<T>(SceneObject parent) where T : SceneComponent =>
        OrFail(parent.GetAllBelow<T>(), "No objects with type: '{0}' were found from parent: '{1}'", typeof(T).FullName, parent.Name);

    /// <summary>The parent itself, or the nearest one below it.</summary>
    public static SceneObject FindFrom(SceneObject parent, string name, TextMatchType type = TextMatchType.Equals, params string[] filter) =>
        TraverseAndFind(parent, name, type, filter) ?? throw new NoSuchUiElementException("No object with name: '{0}' was found from parent: '{1}'", name, parent.Name);

    /// <summary>Without the parent itself.</summary>
    public static List<SceneObject> FindAllFrom(SceneObject parent, string name, TextMatchType type = TextMatchType.Equals, params string[] filter) =>
        OrFail(Below(parent).Where(node => MatchName(node, name, type, filter)).ToList(), "No objects with name '{0}' were found from parent '{1}'", name, parent.Name);

    /// <summary>
    /// Finishes one root before it looks at the next, so a deep match under the first root wins
    /// over a second root that matches itself.
    /// </summary>
    public static SceneObject FindFromRoot(string name, TextMatchType type = TextMatchType.Equals, params string[] filter) =>
        World.Current.ActiveScene.Roots.Select(root => TraverseAndFind(root, name, type, filter)).FirstOrDefault(found => found != null)
            ?? throw new NoSuchUiElementException("No object with name: '{0}' was found from active scene root game objects!", name);

    /// <summary>
    /// Gives the object that owns the label, not the label. A parent without any label fails
    /// already in FindAllFrom, and the message then names the type instead of the text.
    /// </summary>
    public static SceneObject FindByText(SceneObject parent, string expected, TextMatchType type, params string[] filter) =>
        FindAllFrom<UiText>(parent).Find(label => TextMatcher.Match(label.Text, expected, type, filter))?.Owner
            ?? throw new NoSuchUiElementException("No text label with the text '{0}' was found", expected);

    /// <summary>
    /// Asks GetAllBelow directly, so a parent without labels gives false and not an exception.
    /// </summary>
    public static bool HasMatchingText(SceneObject parent, string expected, TextMatchType type, params string[] filter) =>
        parent.GetAllBelow<UiText>().Exists(label => TextMatcher.Match(label.Text, expected, type, filter));

    /// <param name="parentWithCamera">Such as the popup that the element belongs to.</param>
    public static bool IsVisible(SceneObject parentWithCamera, SceneObject element, bool fully) => element.IsVisibleFrom(FindFrom<Camera>(parentWithCamera), fully);

    public static List<UIElement> GetAllUIElements(SceneObject from, bool includeInactive) => from.GetAllBelow<UIElement>(includeInactive);

    public static List<UIElement> GetAllUIElementsFromActiveScene(bool includeInactive) =>
        [.. World.Current.ActiveScene.Roots.SelectMany(root => GetAllUIElements(root, includeInactive))];

    /// <summary>
    /// Searches each popup on its own and joins the results; without a PopupManager the list is
    /// empty.
    /// </summary>
    public static List<UIElement> GetAllUIElementsFromPopups(bool includeInactive) => World.Current.Find<PopupManager>() is { } popups
        ? [.. popups.Owner.GetAllBelow<PopupBase>(includeInactive).SelectMany(popup => GetAllUIElements(popup.Owner, includeInactive))]
        : [];

    public static bool MatchName(SceneObject node, string name, TextMatchType type, params string[] filter) => TextMatcher.Match(node.Name, name, type, filter);

    /// <summary>What lies one level down comes before anything deeper.</summary>
    private static SceneObject? TraverseAndFind(SceneObject node, string name, TextMatchType type, string[] filter)
    {
        if (MatchName(node, name, type, filter))
            return node;
        // Copied into a list because it is walked twice: first to compare names, then to descend.
        List<SceneObject> children = [.. node.Transform.Children.Select(child => child.Owner)];
        // Only the direct children are compared side by side; after that, one child's whole branch
        // is searched before the next. With A/B/X and C/X below the node, the X under A is found,
        // although the one under C is nearer.
        return children.Find(child => MatchName(child, name, type, filter))
            ?? children.Select(child => TraverseAndFind(child, name, type, filter)).FirstOrDefault(found => found != null);
    }

    /// <summary>
    /// Depth first, each child right before its own descendants: children A (with a child B) and C
    /// give A, B, C.
    /// </summary>
    private static IEnumerable<SceneObject> Below(SceneObject parent) => parent.Transform.Children.SelectMany(child => Below(child.Owner).Prepend(child.Owner));

    /// <summary>
    /// Passes a list with entries through unchanged and turns an empty one into the exception, so
    /// callers never have to check the count.
    /// </summary>
    private static List<T> OrFail<T>(List<T> found, string message, params object?[] args) => found.Count > 0 ? found : throw new NoSuchUiElementException(message, args);
}
