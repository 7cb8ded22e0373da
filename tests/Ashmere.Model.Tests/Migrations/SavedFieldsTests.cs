namespace Ashmere.Model.Tests;

using System.Reflection;
using Ashmere.Model.Migrations;
using Korvane.Sdk.ModelFramework;
using Newtonsoft.Json;
using Vexo.Sdk;

/// <summary>
/// An older game drops fields that it doesn't know with its next save. Only a new version keeps it from opening such a save,
/// and nothing else reminds whoever adds a field.
/// </summary>
public sealed class SavedFieldsTests
{
    [Fact]
    public void Whoever_changes_what_is_saved_raises_the_version()
    {
        var known = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "Migrations", "SavedFields.txt"));
        var version = typeof(PlayerMigration).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(PlayerMigration)) && !type.IsAbstract)
            .Select(type => Version.Parse(string.Join('.', type.Name.Split('_').TakeLast(3)))).Max()!.ToString();
        string[] saved = [version, .. FindSavedFields()];
        if (saved.SequenceEqual(known))
            return;

        var list = Path.Combine(AppContext.BaseDirectory, "SavedFields.txt");
        File.WriteAllLines(list, saved);
        Assert.Fail((known[0] == version ? $"Players of version {version} lack this. Add a migration to a new version, and then" : "With the new version,")
            + $" copy {list} into the folder Migrations:\n{string.Join('\n', saved.Except(known).Concat(known.Except(saved).Select(field => $"no more {field}")))}");
    }

    private static IEnumerable<string> FindSavedFields()
    {
        var model = typeof(PlayerModel).Assembly;
        // The player and the shop are models, and so is what many players share.
        var types = new Queue<Type>(model.GetTypes().Where(type => type.IsSubclassOf(typeof(Korvane.Sdk.ModelFramework.Model)) || type.IsSubclassOf(typeof(SharedModel))));
        var seen = types.ToHashSet();
        var fields = new SortedSet<string>(StringComparer.Ordinal);
        while (types.TryDequeue(out var type))
            foreach (var member in type.GetMembers(BindingFlags.Public | BindingFlags.Instance))
            {
                var saved = member switch
                {
                    FieldInfo { IsInitOnly: false } field => field.FieldType,
                    PropertyInfo { SetMethod.IsPublic: true } property when property.GetIndexParameters().Length == 0 => property.PropertyType,
                    _ => null,
                };
                if (saved == null || member.GetCustomAttribute<JsonIgnoreAttribute>() != null)
                    continue;
                fields.Add($"{Name(type)}.{member.Name} {Name(saved)}");
                foreach (var part in Parts(saved).Where(part => part.Assembly == model && !part.IsEnum && seen.Add(part)))
                    types.Enqueue(part);
            }

        return fields;
    }

    private static IEnumerable<Type> Parts(Type type) =>
        type.IsArray ? Parts(type.GetElementType()!) : type.GetGenericArguments().SelectMany(Parts).Append(type);

    private static string Name(Type type) =>
        type.IsGenericType ? $"{type.Name.Split('`')[0]}<{string.Join(", ", type.GetGenericArguments().Select(Name))}>" : type.Name;
}
