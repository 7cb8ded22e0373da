using System.Runtime.CompilerServices;
using Ashmere.UX;
using Korvane.Engine;

namespace Ashmere.Content.Screens;

public static partial class Bindings
{
    /// <summary>The value as text. In an input or toggle the player changes it too.</summary>
    public static TNode BindValue<TNode>(this TNode node, Func<object?> value, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        SceneObject part = node.GetBelow<TextInput>(includeInactive: true)?.Owner ?? node.GetBelow<UiToggle>(includeInactive: true)?.Owner
            ?? node.GetBelow<AspectFitter>(includeInactive: true)?.Owner ?? Part<UiText>(node);
        part.Bind(new MviValue(), path);
        return node;
    }

    /// <summary>The text whose key the value makes, such as "Rarity.{0}"; by itself the value is the key.</summary>
    public static TNode BindKey<TNode>(this TNode node, Func<object?> value, string format = "", [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        Part<UiText>(node).Bind(new MviLocalizedValue { LocalizationKeyFormat = format }, path);
        return node;
    }

    /// <summary>The text of a key, with the value, or all values of an array, in its places.</summary>
    public static TNode BindText<TNode>(this TNode node, string key, Func<object?> value, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        Part<UiText>(node).Bind(new MviLocalizedTextWithValue { TextId = key }, path);
        return node;
    }
}
