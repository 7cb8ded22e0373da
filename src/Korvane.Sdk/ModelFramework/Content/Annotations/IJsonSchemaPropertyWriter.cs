namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;
using Newtonsoft.Json.Linq;

/// <summary>An annotation that adds to the schema of the property it stands on.</summary>
public interface IJsonSchemaPropertyWriter
{
    void WritePropertyDefinition(JObject propertyObject, MemberInfo memberInfo);
}
