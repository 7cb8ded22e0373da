namespace Ashmere.Model.Content.Data;

using System.Collections.Concurrent;
using System.Reflection;

/// <summary>A row type with its members, as bundles and tables see it.</summary>
public sealed class RowType
{
    private static readonly Dictionary<string, Type> s_types = typeof(IGedItem).Assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(IGedItem)) && !type.IsAbstract)
        .ToDictionary(type => type.FullName!);

    private static readonly ConcurrentDictionary<Type, RowType> s_known = new();

    private static readonly MethodInfo s_new =
        typeof(RowType).GetMethod(nameof(New), BindingFlags.Static | BindingFlags.NonPublic)!;

    private readonly Func<IGedItem> _create;
    private readonly Dictionary<string, RowMember> _membersByName;

    private RowType(Type type)
    {
        Type = type;
        _create = s_new.MakeGenericMethod(type).CreateDelegate<Func<IGedItem>>();
        Members = [.. type.GetProperties()
            .Where(property => property.GetMethod is { IsStatic: false } && property.SetMethod is { IsPublic: true })
            .Where(property => property.Name is not (nameof(IGedItem.Id) or nameof(IGedItem.Active)))
            .OrderBy(property => property.MetadataToken)
            .Select(RowMember.Create)];
        _membersByName = Members.ToDictionary(member => member.Name, StringComparer.OrdinalIgnoreCase);
    }

    public Type Type { get; }

    public string Name => Type.Name;

    /// <summary>All members but Id and Active, in the order of their declaration.</summary>
    public IReadOnlyList<RowMember> Members { get; }

    public static RowType Of(Type type) => s_known.GetOrAdd(type, static type => new RowType(type));

    /// <summary>The row type with that full name, or null. Finds no type that isn't a row.</summary>
    public static RowType? Find(string fullName) => s_types.TryGetValue(fullName, out var type) ? Of(type) : null;

    public IGedItem Create(string id, bool active)
    {
        var row = _create();
        row.Id = id;
        row.Active = active;
        return row;
    }

    /// <summary>The member with that name in any letter case, or null.</summary>
    public RowMember? FindMember(string name) => _membersByName.GetValueOrDefault(name);

    private static IGedItem New<T>() where T : IGedItem, new() => new T();
}
