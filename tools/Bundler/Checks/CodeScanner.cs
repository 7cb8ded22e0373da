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
        {
            foreach (Match use in Use().Matches(text))
                Add(use.Index, use.Groups["table"].Value, use.Groups["type"].Value, use.Groups["key"].Value);
            foreach (Match use in ScreenText().Matches(text))
                foreach (var (end, key) in FindScreenKeys(use.Value, FindArguments(text, use.Index + use.Length)))
                    Add(end, "Text", "", key);

            void Add(int index, string table, string type, string expression)
            {
                if (FindPattern(expression, name, constants) is { } key)
                    uses.Add(new KeyUse(new SourceLine(name, text.AsSpan(0, index).Count('\n') + 1), table, type, key));
            }
        }

        return uses;
    }

    /// <summary>Localized takes its key last; BindText takes one before the value, or two behind it.</summary>
    private static IEnumerable<(int End, string Text)> FindScreenKeys(string call, List<(int End, string Text)> arguments) =>
        call == "Localized(" ? arguments.TakeLast(1) : arguments[0].Text.Contains("=>") ? arguments.Skip(1).Take(2) : arguments.Take(1);

    /// <summary>What stands between the commas of a call, up to its closing bracket, with where each ends.</summary>
    private static List<(int End, string Text)> FindArguments(string text, int start)
    {
        var arguments = new List<(int, string)>();
        var depth = 0;
        for (var mark = Mark().Match(text, start); mark.Success; mark = mark.NextMatch())
        {
            if (depth == 0 && mark.Value is "," or ")")
            {
                arguments.Add((mark.Index, text[start..mark.Index]));
                start = mark.Index + 1;
                if (mark.Value == ")")
                    break;
            }

            depth += mark.Value is "(" or "[" or "{" ? 1 : mark.Value is ")" or "]" or "}" ? -1 : 0;
        }

        return arguments;
    }

    [GeneratedRegex("""const string (?<name>\w+) = "(?<text>[^"]*)";""")]
    private static partial Regex Constant();

    /// <summary>GetConfig, GetFTUEConfig, GetText and GetUnformattedText with their first argument, but no preferences.</summary>
    [GeneratedRegex("""(?<!references(>\(\))?\.)\bGet(Unformatted)?(?<table>Config|FTUEConfig|Text)(<(?<type>\w+)>)?\((?<key>("[^"]*"|\([^()]*\)|[^()",])+)""")]
    private static partial Regex Use();

    [GeneratedRegex(@"\b(Localized|BindText)\(")]
    private static partial Regex ScreenText();

    /// <summary>Whole strings and characters, as they may hold brackets and commas of their own.</summary>
    [GeneratedRegex("""'(\\.|[^'\\])'|"(\\.|[^"\\])*"|[()[\]{},]""")]
    private static partial Regex Mark();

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
