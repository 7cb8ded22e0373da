/*
 * Writes a member's default value into its property schema, or nothing when the value is null.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;
using Newtonsoft.Json.Linq;

[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DefaultValueAttribute : Attribute, IJsonSchemaPropertyWriter
{
    public object? Value { get; set; }

    public void WritePropertyDefinition(JObject propertyObject, MemberInfo memberInfo)
    {
        // These kinds stay JSON numbers or booleans; other values are written as their text, so an
        // enum value appears by name.
        if (Value != null)
            propertyObject["default"] = Value is int or long or float or double or bool ? new JValue(Value) : Value.ToString();
    }
}
