namespace Ashmere.Model.Content.Data;

using System.Collections;
using System.Reflection;

/// <summary>A member that holds a list, usually of rows.</summary>
public abstract class RowListMember(PropertyInfo property) : RowMember(property)
{
    public Type ElementType { get; } = property.PropertyType.GetGenericArguments()[0];

    public abstract IList? Get(IGedItem row);

    public abstract IList GetOrCreate(IGedItem row);
}
