namespace Ashmere.Content.Screens;

using System.Runtime.CompilerServices;
using Ashmere.UX.MVI;
using Ashmere.UX.Mvi;
using global::Assets.Ashmere.UX.Mvi;
using Korvane.Sdk.UX.Mvi;

public static partial class Bindings
{
    /// <summary>A click sends the action to the view model, with the object that the node is bound to.</summary>
    public static TNode BindClick<TNode>(this TNode node, string action) where TNode : SceneObject => BindClick(node, new MviButton { Action = action });

    /// <summary>Like <see cref="BindClick{TNode}(TNode, string)"/>, and the view model can ask for two places on the screen.</summary>
    public static TNode BindLink<TNode>(this TNode node, string action, SceneObject? first, SceneObject? second) where TNode : SceneObject =>
        BindClick(node, new MviLinkButton { Action = action, FirstTransform = first, SecondTransform = second });

    /// <summary>Whether the toggle is on. Each change sends the action.</summary>
    public static TNode BindToggle<TNode>(this TNode node, Func<bool> value, string action, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        Part<UiToggle>(node).Bind(new MviToggle { Action = action }, path);
        return node;
    }

    /// <summary>Whether a control answers.</summary>
    public static TNode BindInteractable<TNode>(this TNode node, Func<bool> value, bool negate = false, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        Part<UiControl>(node).Bind(new MviInteractableBool { Negate = negate }, path);
        return node;
    }

    /// <summary>The control answers while all flags of <paramref name="with"/> are set and not all of <paramref name="without"/>.</summary>
    public static TNode BindInteractable<TNode, T>(
        this TNode node, Func<T> value, T with = default, T without = default, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
        where T : struct, Enum
    {
        Part<UiControl>(node).Bind(new MviInteractableEnum { IncludedFlagNames = Names(with), ExcludedFlagNames = Names(without) }, path);
        return node;
    }

    private static TNode BindClick<TNode>(TNode node, MviBindingBase click) where TNode : SceneObject
    {
        if (node.GetBelow<UiButton>(includeInactive: true) == null)
            node.Add(new UiButton());
        Part<UiButton>(node).Bind(click);
        return node;
    }
}
