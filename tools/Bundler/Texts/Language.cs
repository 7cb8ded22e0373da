namespace Bundler.Texts;

using System.Text;
using System.Text.RegularExpressions;
using Bundler.Source;

/// <summary>The texts of one language, from all files of its folder.</summary>
internal sealed partial class Language(string code, Problems problems)
{
    public string Code { get; } = code;

    public Dictionary<string, TextSource> Texts { get; } = [];

    /// <summary>Reads lines like "Shop.Title = Trader". Indented lines continue the text of the line before.</summary>
    public void Add(string file, IEnumerable<string> lines)
    {
        var number = 0;
        string? key = null;
        foreach (var line in lines)
        {
            var source = new SourceLine(file, ++number);
            var text = line.Trim();
            if (text.Length == 0 || text[0] == '#')
                continue;

            var separator = text.IndexOf('=');
            if (!char.IsWhiteSpace(line[0]))
                key = separator > 0 ? Add(source, text[..separator].TrimEnd(), text[(separator + 1)..].TrimStart(' ', '\t')) : null;
            else if (key != null)
                Texts[key] = Texts[key] with { Text = $"{Texts[key].Text} {text}".TrimStart() };
            if (key == null)
                problems.Add(source, "the text has no key: texts are written as Some.Key = text");
        }
    }

    /// <param name="keys">Each with that of the text which it takes over.</param>
    public void Share(Dictionary<string, string> keys)
    {
        foreach (var (key, source) in keys)
            if (Texts.TryGetValue(source, out var text))
                Texts[key] = text;
    }

    /// <summary>A translation can't have keys of its own, nor ask for values that the game doesn't fill in.</summary>
    public void CheckAgainst(Language original)
    {
        foreach (var (key, (line, text)) in Texts)
            if (!original.Texts.TryGetValue(key, out var other))
                problems.Add(line, $"{original.Code} has no text {key}{Spelling.Suggest(key, original.Texts.Keys)}");
            else if (FindPlaceholders(text).Except(FindPlaceholders(other.Text)).FirstOrDefault() is { } placeholder)
                problems.Add(line, $"{original.Code} has no {placeholder}}} in the text {key}");
    }

    /// <summary>
    /// The texts in the form that the game reads. Texts that this language lacks come from the other one.
    /// </summary>
    public byte[] Write(Language fallback, Func<TextSource, bool> filter)
    {
        // The heading also keeps two languages without translations apart: the game takes equal files for one.
        var output = new StringBuilder($"msgid \"\"\nmsgstr \"Language: {Code}\"\n\n");
        foreach (var (key, text) in fallback.Texts.Where(text => filter(text.Value)))
            output.Append($"msgid \"{key}\"\nmsgstr \"{Escape(Texts.GetValueOrDefault(key, text).Text)}\"\n\n");
        return Encoding.UTF8.GetBytes(output.ToString());
    }

    private string Add(SourceLine line, string key, string text)
    {
        if (!Texts.TryAdd(key, new TextSource(line, text)))
            problems.Add(line, $"{key} has a text already: {Texts[key].Line}");
        return key;
    }

    private static IEnumerable<string> FindPlaceholders(string text) =>
        Placeholder().Matches(text).Select(match => match.Value);

    [GeneratedRegex(@"\{\d+")]
    private static partial Regex Placeholder();

    // Line breaks are written as \n by translators already, and the game decodes them.
    private static string Escape(string text) => text.Replace("\"", "\\\"");
}
