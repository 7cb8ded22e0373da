namespace Ashmere.Client.Services;

/// <summary>A record as it lies in a file on the device, under these names.</summary>
public sealed class CacheItem<T>
{
    /// <summary>In Unix milliseconds.</summary>
    public long CacheTime;
    public Guid Guid;
    public T Item = default!;
}
