namespace Ashmere.Content.Screens;

using System.Runtime.CompilerServices;
using Ashmere.UX.MVI;
using Korvane.Sdk.UX.Mvi.Bindings;

public static partial class Bindings
{
    /// <summary>
    /// Fills an empty row, column or grid with one copy of the template for each element: `Column(12).BindList(() =>
    /// vm.Rewards, reward => Text("", Lettering.Body).BindValue(() => reward.Name))`.
    /// </summary>
    /// <param name="node">Holds nothing else.</param>
    /// <param name="list">The member.</param>
    /// <param name="template">Binds members of its element only.</param>
    /// <param name="perFrame">How many copies a frame may make; 0 makes all at once.</param>
    /// <param name="renew">Makes all copies anew at every change, for rows that arrive with a movement.</param>
    /// <param name="tell">Tells the view model of each copy.</param>
    /// <param name="path">Written by the compiler.</param>
    public static TNode BindList<TNode, T>(
        this TNode node,
        Func<IEnumerable<T>?> list,
        Func<T, SceneObject> template,
        int perFrame = 0,
        bool renew = false,
        bool tell = false,
        [CallerArgumentExpression(nameof(list))] string path = "")
        where TNode : SceneObject
    {
        var row = AddOnly(node, MemberPath.Build(template));
        node.Bind(
            new MviRepeater
            {
                RepeatedItem = row,
                AsyncInstantiate = perFrame > 0,
                NewInstancesPerFrame = perFrame,
                AlwaysInstantiateOnBind = renew,
                SendItemCreatedEvents = tell,
            },
            path);
        return node;
    }

    /// <summary>
    /// Like <see cref="BindList"/> for hundreds of elements: only those in sight are loaded. The node stands in a scroll
    /// view and lays out cells of one size; a list in it is always set, and new when it changes.
    /// </summary>
    public static TNode BindLongList<TNode, T>(
        this TNode node,
        Func<List<T>> list,
        Func<T, UiNode> template,
        UiNode placeholder,
        MviLazyRepeater.LoadMode mode = MviLazyRepeater.LoadMode.Sequential,
        [CallerArgumentExpression(nameof(list))] string path = "")
        where TNode : SceneObject
    {
        var item = MemberPath.Build(template);
        node.Bind(
            new MviLazyRepeater
            {
                ContentTemplate = item.Get<MviLazyRepeaterItem>() ?? item.Add(new MviLazyRepeaterItem { BlocksRaycastsWhenVisible = true }),
                PlaceholderTemplate = placeholder.GetOrAdd<MviLazyRepeaterItem>(),
                Mode = mode,
            },
            path);
        return node;
    }

    /// <summary>Fills an empty node with a part that shows an object of the view model, also when that is replaced by another.</summary>
    public static TNode BindObject<TNode, T>(this TNode node, Func<T> value, Func<T, SceneObject> part, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        AddOnly(node, MemberPath.Build(part));
        node.Bind(new MviNestedObject(), path);
        return node;
    }

    /// <summary>Shows a copy of the template that the view model has there.</summary>
    public static TNode BindTemplate<TNode>(this TNode node, Func<SceneObject?> template, [CallerArgumentExpression(nameof(template))] string path = "")
        where TNode : SceneObject
    {
        node.Bind(new MviInstantiate(), path);
        return node;
    }

    private static SceneObject AddOnly(SceneObject node, SceneObject part) => node.Transform.ChildCount == 0
        ? node.AddChild(part)
        : throw new InvalidOperationException($"'{node.Name}' is bound as a whole and can hold nothing else.");
}
