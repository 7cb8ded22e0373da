/*
 * Builds a JSON Schema for a content type by reflection. WriteDefinition fills in the type-level
 * keys, then walks the members: GetPropertyName decides whether a member is listed and under which
 * name, and WriteProperty describes its type and lets its annotations add to the property or to
 * the whole schema. Those annotations write into objects made earlier, so the order of the steps
 * matters. Validate stands apart and collects missing annotations through
 * RequiredAttributeValidator.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Collections;
using System.Reflection;
using Korvane.Sdk.Math;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>Marks a type of content, and describes it for the editor as a JSON Schema.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class ContentTypeAttribute : Attribute, IJsonSchemaWriter
{
    private const string TypeNameKey = "x-type-name";
    private const string EnumKey = "x-enum";
    private const BindingFlags PublicInstance = BindingFlags.Instance | BindingFlags.Public;

    public ContentTypeAttribute()
    {
    }

    public ContentTypeAttribute(string? title, string? group, string? pathTemplate, bool useContainer)
    {
        Title = title;
        Group = group;
        PathTemplate = pathTemplate;
        UseContainer = useContainer;
    }

    /// <summary>Where the content services live; schema ids start with it.</summary>
    public static string SchemaBaseAddress { get; set; } = "";

    public string? Title { get; set; }

    public string? Group { get; set; }

    public string? PathTemplate { get; set; }

    public bool UseContainer { get; set; } = true;

    /// <summary>The annotations that the type's public members lack.</summary>
    public static IEnumerable<MissingRequiredAttributeInfo> Validate(Type contentType) =>
        contentType.GetMembers(PublicInstance).SelectMany(RequiredAttributeValidator.Validate);

    /// <summary>
    /// The memberInfo argument plays no part here, because this annotation stands on a type and not
    /// on a member.
    /// </summary>
    public void WriteDefinition(JObject schemaObject, Type contentType, MemberInfo? memberInfo)
    {
        schemaObject["definitions"] = new JObject();
        schemaObject["$schema"] = "http://json-schema.org/draft-07/schema#";
        schemaObject["$id"] = $"{SchemaBaseAddress}#{contentType.FullName}";
        schemaObject["type"] = "object";
        schemaObject[TypeNameKey] = contentType.FullName;
        schemaObject["x-use-container"] = UseContainer;
        schemaObject["title"] = Title;
        schemaObject["required"] = new JArray();
        schemaObject["x-generated-with"] = "Korvane.Sdk.ModelFramework";
        schemaObject["settings"] = new JObject { ["group"] = Group, ["pathTemplate"] = PathTemplate };

        var properties = new JObject();
        schemaObject["properties"] = properties;
        // Non-public members are fetched too, since a private field marked with JsonProperty
        // belongs in the schema. Methods and constructors come along and drop out with a null
        // name.
        foreach (var member in contentType.GetMembers(PublicInstance | BindingFlags.NonPublic))
        {
            if (GetPropertyName(member) is { } name)
                properties[name] = WriteProperty(schemaObject, contentType, member, name);
        }
    }

    private static string? GetPropertyName(MemberInfo member)
    {
        // Checked first, so JsonIgnore wins even over JsonProperty.
        if (member.HasAttribute<JsonIgnoreAttribute>())
            return null;
        // The mark admits a member of any visibility. A private field _health marked with
        // JsonProperty("hp") is listed as hp; without a name in the mark it stays _health.
        if (member is FieldInfo or PropertyInfo && member.GetAttribute<JsonPropertyAttribute>() is { } marked)
            return string.IsNullOrEmpty(marked.PropertyName) ? member.Name : marked.PropertyName;

        // An unmarked property needs a public setter, so a get-only one is left out.
        return member is FieldInfo { IsPublic: true } or PropertyInfo { SetMethod.IsPublic: true } ? member.Name : null;
    }

    private static JObject WriteProperty(JObject schemaObject, Type contentType, MemberInfo member, string name)
    {
        // Not null here, because GetPropertyName gives a name to fields and properties only.
        var type = member.GetMemberType()!;
        var property = new JObject { ["$id"] = $"#/properties/{name}" };
        WriteType(property, type);
        if (type.IsEnum)
            WriteEnumValues(property, type);

        var settings = new JObject();
        if (type == typeof(FixedPoint))
            settings["FractionBits"] = FixedPoint.FractionBits;
        // Must be attached before the annotations run: LocalizableAttribute and
        // MemberPresentationAttribute write into this object and would fail on a missing one.
        property["settings"] = settings;

        foreach (var annotation in member.GetCustomAttributes(inherit: false))
        {
            (annotation as IJsonSchemaPropertyWriter)?.WritePropertyDefinition(property, member);
            (annotation as IJsonSchemaWriter)?.WriteDefinition(schemaObject, contentType, member);
        }

        return property;
    }

    private static void WriteType(JObject property, Type type)
    {
        var isList = typeof(IList).IsAssignableFrom(type);
        property["type"] = isList ? "array" : type.GetJsonType();
        property[TypeNameKey] = type.FullName;
        if (!isList)
            return;

        // A generic list of int gives type "array", containing type "number" with the type name
        // System.Int32.
        var elementType = type.IsGenericType ? type.GetGenericArguments()[0] : typeof(object);
        property["contains"] = new JObject
        {
            ["type"] = elementType.GetJsonType(),
            [TypeNameKey] = elementType.FullName,
        };
    }

    private static void WriteEnumValues(JObject property, Type type)
    {
        property[EnumKey] = true;
        // Each entry pairs the decimal value, as text, with the member's name:
        // MemberPresentationType.Date gives const "1" and title "Date".
        property["oneOf"] = new JArray(Enum.GetValues(type).Cast<Enum>().Select(
            value => new JObject { ["const"] = value.ToString("D"), ["title"] = value.ToString() }));
    }
}
