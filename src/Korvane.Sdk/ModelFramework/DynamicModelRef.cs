namespace Korvane.Sdk.ModelFramework;

/// <summary>A reference to a model that is stored apart from the primary model and loaded on demand.</summary>
public class DynamicModelRef<T> : ModelRef
    where T : class, IModel
{
    public DynamicModelRef()
    {
    }

    public DynamicModelRef(T obj)
        : base(obj)
    {
    }

    /// <summary>The target. Null until it is loaded.</summary>
    public T? Ref => (T?)GetObject();

    public override bool IsDynamic() => true;
}
