namespace Ashmere.Content.Screens;

using System.Runtime.CompilerServices;
using Ashmere.UX.MVI;

public static partial class Bindings
{
    /// <summary>The value as text. In an input or toggle the player changes it too.</summary>
    public static TNode BindValue<TNode>(this TNode node, Func<object?> value, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        var part = node.GetBelow<TextInput>(includeInactive: true)?.Owner ?? node.GetBelow<UiToggle>(includeInactive: true)?.Owner
            ?? node.GetBelow<AspectFitter>(includeInactive: true)?.Owner ?? Part<UiText>(node);
        part.Bind(new MviValue(), path);
        return node;
    }

    /// <summary>How many there are of a thing, such as "x2000", written as on every other screen: "×2,000".</summary>
    public static TNode BindAmount<TNode>(this TNode node, Func<string> amount, [CallerArgumentExpression(nameof(amount))] string path = "")
        where TNode : SceneObject =>
        node.Bind(
            amount,
            (UiText text, string? shown) => text.Text = int.TryParse(shown?.TrimStart('x'), out var count) ? Localization.Instance.GetText("GenericAmount", count) : "",
            path);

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

    /// <summary>The text of one of two keys.</summary>
    public static TNode BindText<TNode>(this TNode node, Func<bool> value, string yesKey, string noKey, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        Part<UiText>(node).Bind(new MviLocalizedTextBool { PositiveLocalizationKey = yesKey, NegativeLocalizationKey = noKey }, path);
        return node;
    }

    /// <summary>The text of the first key while all flags of <paramref name="with"/> are set and not all of <paramref name="without"/>.</summary>
    public static TNode BindText<TNode, T>(
        this TNode node, Func<T> value, string yesKey, string noKey, T with = default, T without = default, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
        where T : struct, Enum
    {
        Part<UiText>(node).Bind(
            new MviLocalizedTextEnum
            {
                IncludedFlagNames = Names(with), ExcludedFlagNames = Names(without), PositiveLocalizationKey = yesKey, NegativeLocalizationKey = noKey,
            },
            path);
        return node;
    }

    /// <summary>The time until a moment in Unix milliseconds, or since then, perhaps inside the text of a key.</summary>
    public static TNode BindTimer<TNode>(this TNode node, Func<long> moment, string key = "", bool since = false, [CallerArgumentExpression(nameof(moment))] string path = "")
        where TNode : SceneObject
    {
        Part<UiText>(node).Bind(new MviTimer { FormatLocalizationId = key, IsIncreasing = since }, path);
        return node;
    }

    /// <summary>The text of a key with several values, of which the one at <paramref name="place"/> is the moment.</summary>
    public static TNode BindTimer<TNode>(
        this TNode node, Func<object[]> values, int place, string key, bool since = false, [CallerArgumentExpression(nameof(values))] string path = "")
        where TNode : SceneObject
    {
        Part<UiText>(node).Bind(new MviTimer { FormatLocalizationId = key, IsIncreasing = since, ParameterIndex = place }, path);
        return node;
    }

    /// <summary>Shows the node, and in it for how long still, while a hero rests.</summary>
    public static TNode BindFatigue<TNode>(this TNode node, Func<MviFatigueDisplay.FatigueInfo?> value, [CallerArgumentExpression(nameof(value))] string path = "")
        where TNode : SceneObject
    {
        node.Bind(new MviFatigueDisplay { TimerLabel = Part<UiText>(node).Get<UiText>() }, path);
        return node;
    }
}
