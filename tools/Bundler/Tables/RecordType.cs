namespace Bundler.Tables;

using System.Reflection;

/// <summary>What designers can set in the rows of one type, in the order in which the type declares it.</summary>
internal sealed class RecordType
{
    private const BindingFlags PublicMembers = BindingFlags.Public | BindingFlags.Instance;

    private static readonly Dictionary<Type, RecordType> s_known = [];

    private RecordType(Type type)
    {
        var fields = type.GetFields(PublicMembers).Where(field => !field.IsInitOnly)
            .Select(field => (Member: new RecordMember(field), field.MetadataToken));
        var properties = type.GetProperties(PublicMembers).Where(property => property.SetMethod is { IsPublic: true })
            .Select(property => (Member: new RecordMember(property), property.MetadataToken));
        var members = fields.OrderBy(field => field.MetadataToken)
            .Concat(properties.OrderBy(property => property.MetadataToken))
            .Select(member => member.Member).ToArray();
        Id = members.FirstOrDefault(member => member.Name == "Id" && member.Type == typeof(string));
        Members = [.. members.Where(member => member != Id)];
    }

    public RecordMember? Id { get; }

    /// <summary>All members but the id.</summary>
    public RecordMember[] Members { get; }

    public static RecordType Of(Type type)
    {
        if (!s_known.TryGetValue(type, out var record))
            s_known.Add(type, record = new RecordType(type));
        return record;
    }

    public RecordMember? Find(string name) => Members.FirstOrDefault(member => member.Name == name);
}
