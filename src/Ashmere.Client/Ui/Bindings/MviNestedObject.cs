namespace Korvane.Sdk.UX.Mvi.Bindings;

/// <summary>Binds what lies below to an object that the bound one holds, anew whenever it is another.</summary>
public sealed class MviNestedObject : MviBindingBase, IBindsBelow
{
    /// <summary>Without an object there is nothing to show, and what lies below stays as it was.</summary>
    public override void BindValue(object? item)
    {
        if (item != null)
            BindChildren(FieldPath, item);
    }

    public override void Changed(object? oldValue, object? newValue) => BindValue(newValue);
}
