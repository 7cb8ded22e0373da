using Korvane.Engine;
using Korvane.Sdk.Logging;

namespace Ashmere.Map.Decorators;

/// <summary>Work that another thread does; it may touch only what it is given.</summary>
public delegate void ThreadTask(object param);

public delegate void MainThreadCallback(object param);

/// <summary>
/// Moves heavy work on the map off the main thread, and brings the results back a few a frame, so that a burst of them
/// stalls none.
/// </summary>
public sealed class TileThreader : SceneComponent
{
    private const int MostCallbacks = 16, WaitingForEach = 32;
    private static readonly ILog s_log = LogManager.GetLogger<TileThreader>();
    private static readonly Queue<TileTask> s_done = new();

    public static ITileTask AddTask(ThreadTask task, MainThreadCallback callback, object param)
    {
        var added = new TileTask(task, callback, param);
        ThreadPool.QueueUserWorkItem(static t => t.Run(), added, preferLocal: false);
        return added;
    }

    protected override void OnCreate()
    {
        int processors = Environment.ProcessorCount, available = Math.Max(Math.Max(processors - 3, processors / 2), 1);
        ThreadPool.GetMinThreads(out int workersBefore, out int completionsBefore);
        ThreadPool.GetMaxThreads(out int mostWorkersBefore, out int mostCompletionsBefore);
        // The session, downloads and files share this pool, so its upper limit stays as it is.
        ThreadPool.SetMinThreads(available, Math.Max(available, completionsBefore));
        ThreadPool.GetMinThreads(out int workers, out int completions);
        ThreadPool.GetMaxThreads(out int mostWorkers, out int mostCompletions);
        s_log.Info(() => $"Worker threads: {workers}/{mostWorkers} (was: {workersBefore}/{mostWorkersBefore}) "
            + $"Completion threads: {completions}/{mostCompletions} (was: {completionsBefore}/{mostCompletionsBefore}), Available threads: {available}");
    }

    protected override void OnFrame()
    {
        int due;
        lock (s_done)
            due = Math.Min((s_done.Count + WaitingForEach - 1) / WaitingForEach, MostCallbacks);
        for (; due > 0; due--)
        {
            TileTask? next;
            lock (s_done)
            {
                if (!s_done.TryDequeue(out next))
                    return;
            }

            next.Finish();
        }
    }

    private sealed class TileTask(ThreadTask task, MainThreadCallback callback, object param) : ITileTask
    {
        private bool _cancelled, _waits;

        public bool Cancel()
        {
            lock (s_done)
            {
                bool waited = _waits && !_cancelled;
                _cancelled = true;
                _waits = false;
                return waited;
            }
        }

        public void Run()
        {
            if (Volatile.Read(ref _cancelled))
                return;
            try
            {
                task(param);
            }
            catch (Exception error)
            {
                s_log.Error(() => "Work on a map tile failed: " + error);
                return;
            }

            lock (s_done)
            {
                if (_cancelled)
                    return;
                _waits = true;
                s_done.Enqueue(this);
            }
        }

        public void Finish()
        {
            lock (s_done)
            {
                // Cancelled ones stay in the queue and are passed over here.
                if (!_waits)
                    return;
                _waits = false;
            }

            callback(param);
        }
    }
}
