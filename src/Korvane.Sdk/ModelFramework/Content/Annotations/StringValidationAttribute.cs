/*
 * Writes length bounds and a pattern into a property's schema, and checks values against them.
 * Bounds at 0 and int.MaxValue count as unset and are not written. The schema receives whatever is
 * set, while Validate ignores the lengths once a pattern is present.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;
using Newtonsoft.Json.Linq;

/// <summary>Bounds for the length of a text, or a pattern that takes their place.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class StringValidationAttribute : Attribute, IJsonSchemaPropertyWriter, IContentValidator
{
    public StringValidationAttribute()
    {
    }

    public StringValidationAttribute(int minLength, int maxLength)
    {
        MinLength = minLength;
        MaxLength = maxLength;
    }

    public StringValidationAttribute(string regex) => Regex = regex;

    public int MinLength { get; set; }

    public int MaxLength { get; set; } = int.MaxValue;

    public string? Regex { get; set; }

    public void WritePropertyDefinition(JObject propertyObject, MemberInfo memberInfo)
    {
        if (MinLength != 0)
            propertyObject["minLength"] = MinLength;
        if (MaxLength != int.MaxValue)
            propertyObject["maxLength"] = MaxLength;
        if (!string.IsNullOrEmpty(Regex))
            propertyObject["pattern"] = Regex;
    }

    public string? Validate(object? value)
    {
        // Null is refused even when MinLength is 0, whereas an empty string then passes the length
        // check.
        if (value == null)
            return "Value is null";
        if (value is not string text)
            return "String value required";
        // The match may lie anywhere in the text: [a-z]+ accepts "12ab", so a pattern for the
        // whole text needs its own anchors. The class name is written in full because the Regex
        // property hides it.
        if (!string.IsNullOrEmpty(Regex))
            return System.Text.RegularExpressions.Regex.IsMatch(text, Regex)
                ? null : $"Value does not match regular expression {Regex}";

        // With bounds 3 and 5, "ab" has length 2 and gives "Length must be at least 3".
        return text.Length < MinLength ? $"Length must be at least {MinLength}"
            : text.Length > MaxLength ? $"Length must be at most {MaxLength}"
            : null;
    }
}
