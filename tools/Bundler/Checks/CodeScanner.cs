namespace Bundler.Checks;

using System.Text.RegularExpressions;
using Bundler.Source;

/// <summary>Finds the tunables and texts that the program's code asks for by their key.</summary>
internal static partial class CodeScanner
{
    public static List<KeyUse> FindKeys(IEnumerable<string> folders)
    {
        var files = folders
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories))
            .Where(file => !file.Split(Path.DirectorySeparatorChar).Contains("obj"))
            .Select(file => (Name: file, Text: File.ReadAllText(file)))
            .ToArray();
        var constants = files
            .SelectMany(file => Constant().Matches(file.Text).Select(match => (file.Name, Match: match)))
            .ToLookup(constant => constant.Match.Groups["name"].Value, constant => (constant.Name, Text: constant.Match.Groups["text"].Value));

        var uses = new List<KeyUse>();
        foreach (var (name, text) in files)
            foreach (Match use in Use().Matches(text))
                if (FindPattern(use.Groups["key"].Value, name, constants) is { } key)
                    uses.Add(new KeyUse(
                        new SourceLine(name, text.AsSpan(0, use.Index).Count('\n') + 1), use.Groups["table"].Value,
                        use.Groups["type"].Value, key));
        return uses;
    }

    [GeneratedRegex("""const string (?<name>\w+) = "(?<text>[^"]*)";""")]
    private static partial Regex Constant();

    /// <summary>GetConfig, GetFTUEConfig, GetText and GetUnformattedText with their first argument, but no preferences.</summary>
    [GeneratedRegex("""(?<!references(>\(\))?\.)\bGet(Unformatted)?(?<table>Config|FTUEConfig|Text)(<(?<type>\w+)>)?\((?<key>("[^"]*"|\([^()]*\)|[^()",])+)""")]
    private static partial Regex Use();

    [GeneratedRegex("""\$?"[^"]*"|[\w.]+(\([^()]*\))?""")]
    private static partial Regex Operand();

    [GeneratedRegex(@"\{[^}]*\}")]
    private static partial Regex Hole();

    /// <summary>
    /// A pattern for the keys that an expression can give; what only the running program knows may be anything. Null when
    /// nothing of the key is known.
    /// </summary>
    private static string? FindPattern(string expression, string file, ILookup<string, (string File, string Text)> constants)
    {
        var parts = Operand().Matches(expression).Select(operand => operand.Value switch
        {
            ['$', ..] text => string.Join(".+", Hole().Split(text[2..^1]).Select(Regex.Escape)),
            ['"', ..] text => Regex.Escape(text[1..^1]),
            var name => FindConstant(name.Split('.')) is { } text ? Regex.Escape(text) : ".+",
        }).ToArray();
        return parts.All(part => part == ".+") ? null : $"^{string.Concat(parts)}$";

        // A name that several classes use is a constant of the same file, or unknown. Behind a dot stands a constant only
        // after its class; everywhere else it is a member that happens to be named alike.
        string? FindConstant(string[] name) =>
            constants[name[^1]].Where(constant => constant.File == file || (name.Length == 1
                    ? constants[name[^1]].Count() == 1
                    : Path.GetFileName(constant.File).StartsWith($"{name[^2]}.", StringComparison.Ordinal)))
                .Select(constant => constant.Text).FirstOrDefault();
    }
}
