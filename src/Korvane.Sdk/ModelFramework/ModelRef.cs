namespace Korvane.Sdk.ModelFramework;

/// <summary>A pointer from one model to another. Only the id is saved; the object is attached after loading.</summary>
public class ModelRef
{
    /// <summary>0 means that the reference has no target.</summary>
    public long RefId;

    private IModel? _object;

    public ModelRef()
    {
    }

    public ModelRef(IModel obj)
    {
        RefId = obj.RefId;
        _object = obj;
    }

    /// <summary>Whether the target is stored apart from the primary model and loaded on demand.</summary>
    public virtual bool IsDynamic() => false;

    public void Attach(IModel model)
    {
        ArgumentNullException.ThrowIfNull(model);
        if (model.RefId != RefId)
            throw new InvalidOperationException(
                $"Trying to attach IModel with ref id {model.RefId} to ModelRef with ref id {RefId}");
        _object = model;
    }

    public IModel? GetObject() => _object;
}
