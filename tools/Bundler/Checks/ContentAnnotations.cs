namespace Bundler.Checks;

using System.Reflection;
using System.Text;
using Bundler.Source;
using Bundler.Tables;
using Korvane.Sdk.ModelFramework.Content.Annotations;
using Newtonsoft.Json.Linq;

/// <summary>What types of content say of their own members: that one is required, or how large it may be.</summary>
internal static class ContentAnnotations
{
    public static void Check(IEnumerable<BuiltRecord> records, Problems problems)
    {
        foreach (var record in records.Where(record => record.Record.GetType().HasAttribute<ContentTypeAttribute>()))
            foreach (var member in record.Record.GetType().GetMembers(BindingFlags.Public | BindingFlags.Instance))
                foreach (var validator in member.GetCustomAttributes().OfType<IContentValidator>())
                    if (validator.Validate(member is FieldInfo field ? field.GetValue(record.Record) : ((PropertyInfo)member).GetValue(record.Record)) is { } fault)
                        problems.Add(record.GetLine(member.Name), $"{record.Id}: {member.Name}: {fault}");
    }

    /// <summary>For editors of content: a JSON Schema of each type, by the name of its file.</summary>
    public static Dictionary<string, byte[]> WriteSchemas(IEnumerable<Type> types)
    {
        var files = new Dictionary<string, byte[]>();
        foreach (var type in types)
            if (type.GetAttribute<ContentTypeAttribute>() is { } annotation)
            {
                var schema = new JObject();
                annotation.WriteDefinition(schema, type, null);
                files.Add($"{type.Name}.schema.json", Encoding.UTF8.GetBytes(schema.ToString()));
            }

        return files;
    }
}
