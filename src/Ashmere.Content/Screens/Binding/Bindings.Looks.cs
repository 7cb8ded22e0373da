namespace Ashmere.Content.Screens;

using System.Runtime.CompilerServices;
using Ashmere.UX.MVI;

public static partial class Bindings
{
    /// <summary>Shows the node while the value is true, or false.</summary>
    public static TNode BindActive<TNode>(this TNode node, Func<bool> value, bool negate = false, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        node.Bind(new MviSetActive { Negate = negate }, path);
        return node;
    }

    /// <summary>Shows the node while there are any, or none: `BindActive(() => vm.Cards.Count)`.</summary>
    public static TNode BindActive<TNode>(this TNode node, Func<int> count, bool negate = false, [CallerArgumentExpression(nameof(count))] string path = "")
        where TNode : SceneObject
    {
        node.Bind(new MviSetActive { Negate = negate }, path);
        return node;
    }

    /// <summary>Shows the node while there are words.</summary>
    public static TNode BindActive<TNode>(this TNode node, Func<string> words, [CallerArgumentExpression(nameof(words))] string path = "")
        where TNode : SceneObject
    {
        node.Bind(new ComponentBinding { Show = (owner, shown) => owner.Active = shown is string { Length: > 0 } }, path);
        return node;
    }

    /// <summary>Shows the node while all flags of <paramref name="with"/> are set and not all of <paramref name="without"/>.</summary>
    public static TNode BindActive<TNode, T>(
        this TNode node, Func<T> value, T with = default, T without = default, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
        where T : struct, Enum
    {
        node.Bind(new MviSetActiveEnum { IncludedFlagNames = Names(with), ExcludedFlagNames = Names(without) }, path);
        return node;
    }

    /// <summary>Shows the child that is named like the value, or else those named "None of the above".</summary>
    public static TNode BindActiveChild<TNode, T>(this TNode node, Func<T> value, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
        where T : struct, Enum
    {
        node.Bind(new MviSetActiveEnumChildren(), path);
        return node;
    }

    /// <summary>Shows the graphics of the node while there is a value that isn't false; the node itself stays.</summary>
    public static TNode BindVisible<TNode>(this TNode node, Func<object?> value, bool below = false, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        (below ? node : Part<UiGraphic>(node)).Bind(new MviGraphicVisibility { AffectChildren = below }, path);
        return node;
    }

    /// <summary>Without a value the image hides, or shows what the scene had there.</summary>
    public static TNode BindImage<TNode>(this TNode node, Func<Sprite?> value, bool keepDefault = false, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        Part<UiImage>(node).Bind(new MviImage { PreserveDefaultSprite = keepDefault }, path);
        return node;
    }

    /// <summary>How much of the graphic shows, from 0 to 1.</summary>
    public static TNode BindFill<TNode>(this TNode node, Func<float> value, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        Part<UiGraphic>(node).Bind(new MviImageFill(), path);
        return node;
    }

    public static TNode BindColor<TNode>(this TNode node, Func<Color> value, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        Part<UiGraphic>(node).Bind(new MviColor(), path);
        return node;
    }

    public static TNode BindColor<TNode>(this TNode node, Func<bool> value, Color yes, Color no, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        Part<UiGraphic>(node).Bind(new MviColorBool { PositiveColor = yes, NegativeColor = no }, path);
        return node;
    }

    /// <summary>The first colour while all flags of <paramref name="with"/> are set and not all of <paramref name="without"/>.</summary>
    public static TNode BindColor<TNode, T>(
        this TNode node, Func<T> value, Color yes, Color no, T with = default, T without = default, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
        where T : struct, Enum
    {
        Part<UiGraphic>(node).Bind(
            new MviColorEnum { IncludedFlagNames = Names(with), ExcludedFlagNames = Names(without), PositiveColor = yes, NegativeColor = no }, path);
        return node;
    }

    public static TNode BindAlpha<TNode>(this TNode node, Func<float> value, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        node.Bind(new MviAlpha(), path);
        return node;
    }

    public static TNode BindAlpha<TNode>(this TNode node, Func<bool> value, float yes, float no, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        node.Bind(new MviAlphaBool { OnTrue = yes, OnFalse = no }, path);
        return node;
    }

    internal const float ClosedAlpha = 0.4f;

    /// <summary>What can't be used now looks so before anybody taps it.</summary>
    public static TNode BindClosed<TNode>(this TNode node, Func<bool> value, bool negate = false, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        node.GetOrAdd<UiGroup>();
        return negate
            ? node.Bind(value, (UiGroup group, bool isOpen) => group.Alpha = isOpen ? 1 : ClosedAlpha, path)
            : node.Bind(value, (UiGroup group, bool isClosed) => group.Alpha = isClosed ? ClosedAlpha : 1, path);
    }

    /// <summary>Names the node, so that the screen finds where it stands among its <see cref="MviUiTarget"/>s.</summary>
    public static TNode BindTarget<TNode>(this TNode node, Func<string> name, [CallerArgumentExpression(nameof(name))] string path = "")
        where TNode : SceneObject
    {
        node.Bind(new MviUiTarget(), path);
        return node;
    }

    private static string Names<T>(T flags) where T : struct, Enum => EqualityComparer<T>.Default.Equals(flags, default) ? "" : flags.ToString();
}
