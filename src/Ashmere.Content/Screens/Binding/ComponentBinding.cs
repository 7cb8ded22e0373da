namespace Ashmere.Content.Screens;

/// <summary>Gives its value to another component of its object, in whatever way the screen says.</summary>
public sealed class ComponentBinding : ValueBinding
{
    public Action<SceneObject, object?>? Show { get; set; }

    public override void Changed(object? oldValue, object? newValue) => Show!(Owner, newValue);
}
