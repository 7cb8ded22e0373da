namespace Ashmere.Client.Services;

/// <summary>First in, first out, between threads. A full queue drops its oldest entry.</summary>
public sealed class SizeLimitedQueue<T>(int capacity)
{
    private readonly Lock _lock = new();
    private readonly Queue<T> _queue = new(capacity);

    public void Enqueue(T item)
    {
        lock (_lock)
        {
            if (_queue.Count >= capacity)
                _queue.Dequeue();

            _queue.Enqueue(item);
        }
    }

    public bool TryDequeue([System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out T item)
    {
        lock (_lock)
            return _queue.TryDequeue(out item);
    }
}
