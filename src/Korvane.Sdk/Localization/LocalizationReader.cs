namespace Korvane.Sdk.Localization;

using System.Text;

/// <summary>
/// Reads texts in the gettext style. Entries are pairs of "msgid" and "msgstr" lines with an empty line after each:
/// until there, every line goes on with the text.
/// </summary>
public static class LocalizationReader
{
    private const string KeyStart = "msgid \"";
    private const string TextStart = "msgstr \"";

    /// <summary>Faulty entries never fail; they are told to <paramref name="outWarnings"/>, if it is given.</summary>
    public static Dictionary<string, string> Read(string poFileContent, List<string>? outWarnings)
    {
        var texts = new Dictionary<string, string>();
        var text = new StringBuilder(1000);
        using var lines = new StringReader(poFileContent);
        while (lines.ReadLine() is { } line)
        {
            line = line.Trim();
            if (!line.StartsWith(KeyStart, StringComparison.Ordinal))
                continue;

            // The header's key is empty; its lines are read like those of any other entry.
            var key = Unquote(line, KeyStart);
            ReadText(lines, text.Clear());
            if (key.Length == 0)
                continue;

            if (text.Length == 0)
                outWarnings?.Add($"Localization key {key} is missing localization text");
            if (!texts.TryAdd(key, text.Replace("\\n", "\n").Replace("\\\"", "\"").ToString()))
                outWarnings?.Add($"Localization key {key} already exists");
        }

        return texts;
    }

    private static void ReadText(StringReader lines, StringBuilder text)
    {
        string? line;
        do
        {
            line = lines.ReadLine()?.Trim();
            if (line == null)
                return;
        }
        while (!line.StartsWith(TextStart, StringComparison.Ordinal));

        text.Append(Unquote(line, TextStart));
        while (lines.ReadLine() is { Length: > 0 } more)
        {
            text.Append(more.Trim('"'));
            if (more.EndsWith("\\\"\"", StringComparison.Ordinal))
                text.Append('"'); // An escaped quote at the end belongs to the text.
        }
    }

    private static string Unquote(string line, string start) =>
        line.Length > start.Length ? line[start.Length..^1] : "";
}
