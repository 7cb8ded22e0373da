/*
 * Lists a member as required in the schema of its content type, and checks that a value is a
 * non-empty string.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;
using Newtonsoft.Json.Linq;

[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RequiredAttribute : Attribute, IJsonSchemaWriter, IContentValidator
{
    public void WriteDefinition(JObject schemaObject, Type contentType, MemberInfo? memberInfo) =>
        schemaObject.GetOrAddArray("required").Add(memberInfo!.Name);

    /// <summary>
    /// Text made of blanks passes, since only the empty string is refused.
    /// </summary>
    public string? Validate(object? value) => value switch
    {
        "" => "Value is null or empty",
        string => null,
        _ => "String value required",
    };
}
