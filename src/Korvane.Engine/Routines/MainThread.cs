namespace Korvane.Engine;

using System.Collections.Concurrent;

/// <summary>Brings the results of other threads back to the one on which the game runs.</summary>
public sealed class MainThread : WorldService
{
    private readonly ConcurrentQueue<Action> _posted = new();

    public MainThread() => Context = new FrameContext(this);

    /// <summary>With this as the thread's context, a method goes on here after each `await`. The host sets it.</summary>
    public SynchronizationContext Context { get; }

    /// <summary>Does this at the start of the next frame. Safe from any thread; order is kept.</summary>
    public void Post(Action work) => _posted.Enqueue(work);

    protected internal override void OnAttach() => World.Every(FramePhase.Pointer, RunPosted);

    private void RunPosted()
    {
        for (var count = _posted.Count; count > 0 && _posted.TryDequeue(out var work); count--)
        {
            try
            {
                work();
            }
            catch (Exception error)
            {
                World.Log.Error(error, work.Target);
            }
        }
    }

    private sealed class FrameContext(MainThread mainThread) : SynchronizationContext
    {
        public override void Post(SendOrPostCallback callback, object? state) => mainThread.Post(() => callback(state));

        public override void Send(SendOrPostCallback callback, object? state) =>
            throw new NotSupportedException("Nobody waits for the main thread: use Post.");

        public override SynchronizationContext CreateCopy() => this;
    }
}
