namespace Korvane.Sdk.ModelFramework;

/// <inheritdoc/>
public class ModelRef<T> : ModelRef
    where T : class, IModel
{
    public ModelRef()
    {
    }

    public ModelRef(T obj)
        : base(obj)
    {
    }

    /// <summary>The target. Null while nothing is attached, which inside a command means that there is no target.</summary>
    public T Ref => (T)GetObject()!;
}
