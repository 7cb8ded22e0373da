/*
 * Keeps two lists, one pairing children with the enum value their name parses to, the other
 * holding the default children. A new value rebuilds the lists only when its enum type differs,
 * then activates the matches or, failing any, the defaults. When the children change, the lists
 * are rebuilt and the remembered value is applied again.
 */
namespace Ashmere.UX.MVI;

/// <summary>Of its children the one that bears the value's name is there; without such a child the default one is.</summary>
public sealed class MviSetActiveEnumChildren : ValueBinding
{
    private readonly List<(SceneObject Child, object Value)> _valueChildren = [];
    private readonly List<SceneObject> _defaultChildren = [];
    private Type? _type;
    private object? _value;

    public string DefaultName { get; set; } = "None of the above";

    public override void BindValue(object? item)
    {
        if (item is not Enum)
            throw new ArgumentException($"{GetSceneObjectPath(this)} needs the value of an enumeration, not {item ?? "nothing"}.", nameof(item));
        // Forgetting the type makes Changed read the children anew, even for the same enumeration.
        _type = null;
        base.BindValue(item);
    }

    public override void Changed(object? oldValue, object? newValue)
    {
        _value = newValue;
        // Null keeps the lists as they are and matches no child, so the defaults show.
        if (newValue != null && newValue.GetType() != _type)
        {
            _type = newValue.GetType();
            RefreshChildren();
        }

        var matched = false;
        foreach ((var child, var value) in _valueChildren)
        {
            child.Active = value.Equals(newValue);
            matched |= child.Active;
        }

        foreach (var child in _defaultChildren)
            child.Active = !matched;
    }

    public void RefreshChildren()
    {
        _valueChildren.Clear();
        _defaultChildren.Clear();
        foreach (var child in Transform.Children)
        {
            // TryParse also reads numbers, so a child called "2" stands for the value 2. Children
            // that fit neither test keep their state.
            if (child.Owner.Name == DefaultName)
                _defaultChildren.Add(child.Owner);
            else if (Enum.TryParse(_type!, child.Owner.Name, ignoreCase: true, out var value))
                _valueChildren.Add((child.Owner, value));
        }
    }

    protected override void OnChildrenChanged()
    {
        if (_type == null)
            return;
        RefreshChildren();
        ChangeValue(_value, _value);
    }
}
