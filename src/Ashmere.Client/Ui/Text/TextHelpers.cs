namespace Ashmere.UX;

using System.Text.RegularExpressions;
using Korvane.Sdk.Math;

public static partial class TextHelpers
{
    // People write these texts, so the search must not slow down however odd they are.
    private const RegexOptions Options = RegexOptions.IgnoreCase | RegexOptions.CultureInvariant | RegexOptions.NonBacktracking;
    private const string AnyProtocol = @"[a-z][\w-]+:(?:/{1,3}|[a-z0-9%])";
    private const string WebProtocol = "https?://";

    private static readonly Regex s_address = new(BuildPattern(AnyProtocol), Options);
    private static readonly Regex s_addressWithProtocol = new(BuildPattern(WebProtocol), Options);

    /// <summary>Without anything in angle brackets.</summary>
    public static string RemoveTags(string? input) => string.IsNullOrEmpty(input) ? input ?? "" : TagPattern().Replace(input, "");

    /// <summary>
    /// Lets what somebody wrote stand in a text with tags: nothing in it is one. It looks the same, because only something
    /// without a width comes after each bracket.
    /// </summary>
    public static string Escape(string? input) => (input ?? "").Replace("<", "<\u200B", StringComparison.Ordinal);

    /// <summary>Turns every word that is a web address into a link.</summary>
    /// <param name="input">What somebody wrote.</param>
    /// <param name="linkColor">That of the links.</param>
    /// <param name="needProtocol">Whether of all protocols only http and https count. An address may still have none.</param>
    public static string Linkify(string? input, Color linkColor, bool needProtocol)
    {
        if (string.IsNullOrEmpty(input))
            return "";

        var addresses = (needProtocol ? s_addressWithProtocol : s_address).Matches(input).Select(match => match.Value).ToHashSet();
        if (addresses.Count == 0)
            return input;

        var color = linkColor.ToRgbaHexString();
        return string.Join(' ', input.Split(' ')
            .Select(word => addresses.Contains(word) ? $"<color=#{color}><u><link=\"{word}\">{word}</link></u></color>" : word)).TrimStart(' ');
    }

    /// <summary>Whole, with its thousands apart as the player's language writes them.</summary>
    public static string Prettify(FixedPoint value) => ((long)value).ToString("#,0", Localization.Instance.Culture);

    /// <summary>Two small digits for each byte.</summary>
    public static string ByteArrayToHexString(byte[]? bytes) => Convert.ToHexStringLower(bytes ?? []);

    /// <summary>One after the other, with what the player's language puts between them.</summary>
    public static string Enumerate(IEnumerable<string> names) => names.DefaultIfEmpty("").Aggregate((list, name) => Localization.Instance.GetText("List.Next", list, name));

    /// <summary>How short a name may be: one character of Chinese, Japanese or Korean says as much as several letters.</summary>
    /// <param name="name">What was written so far.</param>
    /// <param name="letters">How many of all others it takes.</param>
    /// <param name="characters">How many of these.</param>
    public static int GetMinimumLength(string name, int letters, int characters)
    {
        var isEastAsian = name.Length == 0 ? Localization.Instance.CurrentLanguage is ['z', 'h', ..] or ['j', 'a', ..] or ['k', 'o', ..] : name.Any(IsEastAsian);
        return isEastAsian ? characters : letters;
    }

    /// <summary>Not every language leaves a space between them.</summary>
    public static string JoinSentences(string first, string second) =>
        first == "" ? second : second == "" ? first : Localization.Instance.GetText("Sentences.Next", first, second);

    /// <summary>As it begins a line.</summary>
    public static string Capitalize(string text) => text is [var first, .. var rest] ? char.ToUpperInvariant(first) + rest : "";

    /// <summary>As it stands within a sentence. Only German writes things with a capital letter there.</summary>
    public static string WithinSentence(string name) =>
        name is [var first, .. var rest] && Localization.Instance.CurrentLanguage != "de-DE" ? char.ToLowerInvariant(first) + rest : name;

    /// <summary>A sentence about somebody. What the player does himself has a sentence of its own, as "You" takes other words than a name.</summary>
    public static string Tell(string textId, bool isSelf, params object[] arguments)
    {
        var id = isSelf ? $"{textId}.Self" : textId;
        return Localization.Instance.GetText(id, arguments);
    }

    public static string Percent(string number) => Localization.Instance.GetText("GenericPercent", number);

    private static bool IsEastAsian(char letter) => char.IsLetter(letter) && letter is >= '\u2E80' and < '\uA000' or >= '\uAC00' and < '\uD800' or >= '\uF900' and < '\uFB00';

    private static string BuildPattern(string protocol)
    {
        const string brackets = @"\((?:[^\s()<>]|\([^\s()<>]+\))*\)";
        return $"""\b(?:{protocol}|www\d{"{0,3}"}[.]|[a-z0-9.\-]+[.][a-z]{"{2,4}"}/)(?:[^\s()<>]|{brackets})+(?:{brackets}|[^\s`!()\[\]{"{}"};:'".,<>?«»“”‘’])""";
    }

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex TagPattern();
}
