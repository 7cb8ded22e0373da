namespace Korvane.Sdk.UX.Mvi;

using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

/// <summary>The way from an object to a value below it, such as Items[2].Name.</summary>
public sealed partial class FieldPath : List<string>
{
    public FieldPath(string path)
        : base(path.Split(['.', '[', ']'], StringSplitOptions.RemoveEmptyEntries))
    {
    }

    public FieldPath(IEnumerable<string> tokens)
        : base(tokens)
    {
    }

    public bool EndsInArray => Count > 0 && IsIndex(this[^1]);
    public int IndexOfLast => Count == 0 ? -1 : int.Parse(this[^1], CultureInfo.InvariantCulture);
    public FieldPath Parent => new(this.Take(Count - 1));

    public static bool IsIndex(string token) => Digits().IsMatch(token);

    public override string ToString()
    {
        var text = new StringBuilder();
        foreach (var token in this)
        {
            if (IsIndex(token))
                text.Append('[').Append(token).Append(']');
            else
                text.Append(text.Length > 0 ? "." : "").Append(token);
        }

        return text.ToString();
    }

    [GeneratedRegex(@"^\d+$")]
    private static partial Regex Digits();
}
