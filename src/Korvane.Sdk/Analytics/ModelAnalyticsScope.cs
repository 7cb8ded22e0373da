namespace Korvane.Sdk.Analytics.Model;

public sealed class ModelAnalyticsScope : IAnalyticsScope
{
    private ulong _scopeId;
    private bool _scopeEnded;

    public bool HasScope => _scopeId != 0;

    public void StartScope(ulong scopeId) => _scopeId = scopeId;

    public void EndScope() => _scopeEnded = HasScope;

    /// <summary>Stamps the record with the running scope, and then forgets the scope if it has ended and may be cleared.</summary>
    public void AttachScope(IRecordable recordable, bool tryClearScope)
    {
        if (!HasScope)
            return;
        recordable.RecordField("scope_id", _scopeId);
        if (tryClearScope)
            TryClearScope();
    }

    public void TryClearScope()
    {
        if (!_scopeEnded)
            return;
        _scopeId = 0;
        _scopeEnded = false;
    }
}
