namespace Ashmere.Model.Content.Data;

using System.Reflection;

public abstract class RowMember<T>(PropertyInfo property) : RowMember(property)
{
    public abstract T Get(IGedItem row);

    /// <summary>A text that isn't a value of the member's type leaves the member as it is.</summary>
    public abstract void Set(IGedItem row, T value);
}
