namespace Korvane.Sdk.Analytics.Model;

/// <summary>
/// A view that compares a live model with the copy it took at its last report.
/// Two views are equal when they are of one kind and watch the same model.
/// </summary>
/// <typeparam name="TActual">The model's type.</typeparam>
/// <typeparam name="TDataStore">What keeps the reported values until the next report.</typeparam>
public abstract class Analyzable<TActual, TDataStore> : IEmitsRecords
{
    protected readonly TActual actual;
    protected readonly Recordable recordable = new();
    protected TDataStore copy;

    protected Analyzable(TActual actual)
    {
        if (EqualityComparer<TActual>.Default.Equals(actual, default))
            throw new ArgumentException("Cannot instantiate with a default value.");
        this.actual = actual;
        copy = GetCopy(actual);
    }

    public virtual bool HardRecord { get; set; } = true;

    public virtual bool Expired { get; private set; }

    protected Type? CurrentCommandType { get; private set; }

    public virtual void RecordProperties(IRecordable? properties) => recordable.RecordFields(properties);

    public virtual IRecordable GetRecordable()
    {
        if (!DoRecord(actual))
            return recordable;

        if (HardRecord)
            RecordSnapshot();
        else
            RecordChange();
        copy = GetCopy(actual);
        recordable.ParentName = actual!.GetType().Name;
        HardRecord = false;
        return recordable;
    }

    public virtual void SetCommandType(Type type) => CurrentCommandType = type;

    public virtual void SetExpired() => Expired = true;

    public override bool Equals(object? obj) =>
        obj is Analyzable<TActual, TDataStore> other && other.GetType() == GetType() && HasObject(other.actual);

    public override int GetHashCode() => unchecked((GetType().GetHashCode() * 23) + 8993 + HashCode());

    /// <summary>Whether the model is to be reported at all.</summary>
    protected virtual bool DoRecord(TActual actual) => true;

    protected abstract TDataStore GetCopy(TActual actual);

    /// <summary>Records every field of the live model.</summary>
    protected abstract void RecordSnapshot();

    /// <summary>Records the fields in which the live model differs from the copy.</summary>
    protected abstract void RecordChange();

    protected abstract bool HasObject(TActual other);

    protected abstract int HashCode();
}
