/*
 * Decides whether a text fits an expected one, as a whole or in part, by exact characters: "Claim"
 * doesn't fit "claim". The overload with a filter rejects missing input first and then relies on
 * the plain one.
 */
namespace Korvane.TestRunner;

using Korvane.Sdk.Logging;

/// <summary>Compares what a screen says with what a test expects.</summary>
public static class TextMatcher
{
    /// <summary>
    /// A static class can't be a type argument, so the logger is fetched by name.
    /// </summary>
    private static readonly ILog s_log = LogManager.GetLogger(typeof(TextMatcher).FullName!);

    public static bool Match(string text, string expected, TextMatchType type) => type switch
    {
        TextMatchType.Equals => text == expected,
        TextMatchType.Contains => text.Contains(expected, StringComparison.Ordinal),
        _ => throw new NotSupportedException($"Unsupported text match type: '{type}'"),
    };

    /// <param name="filter">Words that the text mustn't contain.</param>
    public static bool Match(string? text, string? expected, TextMatchType type, IEnumerable<string> filter)
    {
        // An empty expected text is refused because Contains would find it in any text. One filter
        // word found in the text is enough to turn a match into false, also with Equals.
        if (!string.IsNullOrEmpty(text) && !string.IsNullOrEmpty(expected))
            return Match(text, expected, type) && !filter.Any(word => text.Contains(word, StringComparison.Ordinal));

        s_log.Warn(() => $"Cannot compare text, one of the parameters was empty or null: '{text}', '{expected}'");
        return false;
    }
}
