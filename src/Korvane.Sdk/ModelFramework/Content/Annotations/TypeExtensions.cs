/*
 * Reflection and JSON helpers that the annotations share for finding attributes, mapping .NET
 * types to schema types and collecting array entries.
 */
namespace Korvane.Sdk.ModelFramework.Content.Annotations;

using System.Reflection;
using Korvane.Sdk.Math;
using Newtonsoft.Json.Linq;

public static class TypeExtensions
{
    /// <summary>The first annotation of this kind on a type or member, inherited ones included.</summary>
    public static T? GetAttribute<T>(this MemberInfo member) where T : Attribute => member.GetAttributes<T>().FirstOrDefault();

    public static IEnumerable<T> GetAttributes<T>(this MemberInfo member) where T : Attribute =>
        member.GetCustomAttributes<T>(inherit: true);

    public static bool HasAttribute<T>(this MemberInfo member) where T : Attribute => member.HasAttribute(typeof(T));

    public static bool HasAttribute(this MemberInfo member, Type attributeType) =>
        member.IsDefined(attributeType, inherit: true);

    internal static Type? GetMemberType(this MemberInfo member) => member switch
    {
        PropertyInfo property => property.PropertyType,
        FieldInfo field => field.FieldType,
        _ => null,
    };

    /// <summary>
    /// Nullable types are unwrapped first, so int? is "number". An enum carries the type code of
    /// its underlying integer and is "number" as well. The range from SByte to Decimal covers the
    /// integer, floating-point and decimal codes; Char and DateTime lie outside it and become
    /// "object".
    /// </summary>
    internal static string GetJsonType(this Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return Type.GetTypeCode(type) switch
        {
            TypeCode.Boolean => "boolean",
            >= TypeCode.SByte and <= TypeCode.Decimal => "number",
            TypeCode.String => "string",
            _ => type == typeof(FixedPoint) ? "number" : "object",
        };
    }

    /// <summary>
    /// Returns the array that sits in the json object itself, so adding to the result changes the
    /// schema. A missing value, or one that is not an array, is replaced by an empty array.
    /// </summary>
    internal static JArray GetOrAddArray(this JObject json, string key)
    {
        if (json[key] is not JArray array)
            json[key] = array = [];
        return array;
    }
}
