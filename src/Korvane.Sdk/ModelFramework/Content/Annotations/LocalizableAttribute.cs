/*
 * Flags a property as localizable in its settings object, which must already exist;
 * ContentTypeAttribute attaches it before calling the annotations.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;
using Newtonsoft.Json.Linq;

[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LocalizableAttribute : Attribute, IJsonSchemaPropertyWriter
{
    public void WritePropertyDefinition(JObject propertyObject, MemberInfo memberInfo) =>
        propertyObject["settings"]!["localizable"] = true;
}
