namespace Ashmere.UX;

using System.Globalization;

/// <summary>Shows its value at once, and its binding context when it names no member.</summary>
public abstract class ValueBinding : MviBindingBase
{
    public override void BindValue(object? item) => ChangeValue(null, item);

    /// <summary>Missing values read as nothing.</summary>
    protected static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";
}

/// <summary>A binding that drives one component on its own object, and does nothing without it.</summary>
public abstract class ValueBinding<TTarget> : ValueBinding where TTarget : SceneComponent
{
    protected TTarget? Target { get; private set; }

    public override void InitializeBinding() => Target = Get<TTarget>();

    public sealed override void Changed(object? oldValue, object? newValue)
    {
        if (Target.Alive() is { } target)
            Show(target, newValue);
    }

    protected abstract void Show(TTarget target, object? value);
}
