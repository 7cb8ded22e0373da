/*
 * Guards a plain queue with one lock, so items leave in the order in which their enqueues got it.
 */
namespace Korvane.Sdk.Containers;

/// <summary>First in, first out, between any number of threads.</summary>
public sealed class ConcurrentQueue<T>
{
    private readonly Lock _lock = new();
    private readonly Queue<T> _queue;

    public ConcurrentQueue() => _queue = new Queue<T>();

    public ConcurrentQueue(int capacity) => _queue = new Queue<T>(capacity);

    public ConcurrentQueue(IEnumerable<T> collection) => _queue = new Queue<T>(collection);

    public void Enqueue(T item)
    {
        lock (_lock)
            _queue.Enqueue(item);
    }

    /// <summary>
    /// Answers false at once when the queue is empty; a consumer that wants to wait has to ask
    /// again.
    /// </summary>
    public bool TryDequeue([System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out T item)
    {
        lock (_lock)
            return _queue.TryDequeue(out item);
    }
}
