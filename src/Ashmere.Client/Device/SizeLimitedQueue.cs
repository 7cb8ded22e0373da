namespace Ashmere.Client.Services;

using System.Diagnostics.CodeAnalysis;

/// <summary>First in, first out, between threads. A full queue drops its oldest entry.</summary>
public sealed class SizeLimitedQueue<T>(int capacity)
{
    private readonly Lock _lock = new();
    private readonly Queue<T> _queue = new(capacity);

    public int Count
    {
        get
        {
            lock (_lock)
                return _queue.Count;
        }
    }

    public void Enqueue(T value) => EnqueueAll([value]);

    /// <summary>Nobody gets between them.</summary>
    public void EnqueueAll(T[]? values)
    {
        lock (_lock)
        {
            foreach (var value in values ?? [])
            {
                if (_queue.Count >= capacity)
                    _queue.Dequeue();

                _queue.Enqueue(value);
            }
        }
    }

    public bool TryDequeue([MaybeNullWhen(false)] out T value)
    {
        lock (_lock)
            return _queue.TryDequeue(out value);
    }

    public void Clear()
    {
        lock (_lock)
            _queue.Clear();
    }
}
