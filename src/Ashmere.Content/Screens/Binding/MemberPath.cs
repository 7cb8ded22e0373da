namespace Ashmere.Content.Screens;

using System.Text.RegularExpressions;

/// <summary>
/// The member that a binding names, read from the source text of its lambda: `() => vm.Hero!.Name` is "Hero.Name". The
/// compiler checks the lambda, and nobody ever runs it.
/// </summary>
internal static partial class MemberPath
{
    // While the template of a row is built, its bindings must begin with the row.
    [ThreadStatic]
    private static string? s_row;

    public static string Of(string lambda)
    {
        var match = Lambda().Match(Blank().Replace(lambda, ""));
        if (!match.Success)
            throw new ArgumentException($"A binding names a member, such as () => vm.Hero.Name or () => vm.Heroes[0].Name. This one does not: {lambda}");
        if (s_row != null && match.Groups["root"].Value != s_row)
            throw new ArgumentException($"Inside a template only '{s_row}' is in reach: {lambda}");
        return match.Groups["path"].Value.TrimStart('.');
    }

    /// <summary>Builds a template whose bindings name members of the lambda's parameter.</summary>
    public static T Build<TRow, T>(Func<TRow, T> template)
    {
        var outer = s_row;
        s_row = template.Method.GetParameters()[^1].Name;
        try
        {
            return template(default!);
        }
        finally
        {
            s_row = outer;
        }
    }

    [GeneratedRegex(@"[\s!]+")]
    private static partial Regex Blank();

    [GeneratedRegex(@"^\(\)=>(?<root>\w+)(?<path>(\.\w+|\[\d+\](?=\.))*)$")]
    private static partial Regex Lambda();
}
