namespace Ashmere.UX;

/// <summary>The size of its object; nothing and zero are its own size.</summary>
public sealed class MviScaler : MviBindingBase
{
    public Vector3 CurrentValue { get; private set; }

    public override void Changed(object? oldValue, object? newValue)
    {
        CurrentValue = newValue == null ? Vector3.Zero : (Vector3)newValue;
        Transform.LocalScale = CurrentValue == Vector3.Zero ? Vector3.One : CurrentValue;
    }
}
