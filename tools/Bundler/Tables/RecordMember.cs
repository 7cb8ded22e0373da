namespace Bundler.Tables;

using System.Reflection;

/// <summary>A field that designers can set in a row.</summary>
internal sealed class RecordMember(string name, Type type, NullabilityInfo nullability, Func<object, object?> get, Action<object, object?> set)
{
    public RecordMember(PropertyInfo property)
        : this(property.Name, property.PropertyType, new NullabilityInfoContext().Create(property), property.GetValue, property.SetValue)
    {
    }

    public RecordMember(FieldInfo field)
        : this(field.Name, field.FieldType, new NullabilityInfoContext().Create(field), field.GetValue, field.SetValue)
    {
    }

    public string Name => name;

    public Type Type => type;

    public bool MayBeNull { get; } = nullability.WriteState == NullabilityState.Nullable;

    /// <summary>The type of the elements if the field holds a list, otherwise null.</summary>
    public Type? ElementType { get; } =
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    public object? Get(object record) => get(record);

    public void Set(object record, object? value) => set(record, value);
}
