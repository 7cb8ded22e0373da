namespace Bundler.Tables;

using System.Reflection;

/// <summary>A field that designers can set in a row.</summary>
internal sealed class RecordMember
{
    private readonly Func<object, object?> _get;
    private readonly Action<object, object?> _set;

    public RecordMember(PropertyInfo property)
    {
        Name = property.Name;
        Type = property.PropertyType;
        MayBeNull = new NullabilityInfoContext().Create(property).WriteState == NullabilityState.Nullable;
        _get = property.GetValue;
        _set = property.SetValue;
    }

    public RecordMember(FieldInfo field)
    {
        Name = field.Name;
        Type = field.FieldType;
        MayBeNull = new NullabilityInfoContext().Create(field).WriteState == NullabilityState.Nullable;
        _get = field.GetValue;
        _set = field.SetValue;
    }

    public string Name { get; }

    public Type Type { get; }

    public bool MayBeNull { get; }

    /// <summary>The type of the elements if the field holds a list, otherwise null.</summary>
    public Type? ElementType =>
        Type.IsArray ? Type.GetElementType()
        : Type.IsGenericType && Type.GetGenericTypeDefinition() == typeof(List<>) ? Type.GetGenericArguments()[0]
        : null;

    public object? Get(object record) => _get(record);

    public void Set(object record, object? value) => _set(record, value);
}
