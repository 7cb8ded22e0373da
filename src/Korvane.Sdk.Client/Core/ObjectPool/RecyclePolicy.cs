namespace ObjectPool;

/// <summary>Bounds how many templates that are used for one purpose keep idle instances.</summary>
internal sealed class RecyclePolicy
{
    private int _peakUsage;

    /// <summary>Least recently used first.</summary>
    public List<int> TemplateIds { get; } = [];

    public void SetLimit(int limit) => _peakUsage = limit;

    public void MarkUsed(int templateId)
    {
        TemplateIds.Remove(templateId);
        TemplateIds.Add(templateId);
    }

    /// <summary>How many templates may stay idle while so many are in use.</summary>
    public int AllowIdle(int inUse)
    {
        _peakUsage = Math.Max(_peakUsage, inUse);
        return _peakUsage - inUse;
    }
}
