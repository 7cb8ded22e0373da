namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;
using Newtonsoft.Json.Linq;

/// <summary>An annotation that adds to the schema of the whole content type.</summary>
public interface IJsonSchemaWriter
{
    void WriteDefinition(JObject schemaObject, Type contentType, MemberInfo? memberInfo);
}
