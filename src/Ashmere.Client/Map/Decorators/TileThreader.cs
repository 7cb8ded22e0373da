/*
 * Runs tasks on background threads and their callbacks on the main thread. AddTask queues a task,
 * a worker runs it and puts it on the Done list of the world it was added in, and OnFrame takes
 * the oldest from there. That list is also the lock for finishing and cancelling. A task that
 * throws is logged, and its callback never runs.
 */
namespace Ashmere.Map.Decorators;

using System.Collections.Concurrent;
using Korvane.Sdk.Logging;

/// <summary>Work that another thread does; it may touch only what it is given.</summary>
public delegate void ThreadTask(object param);

/// <summary>
/// Gets the same object as the task, which can leave its results there.
/// </summary>
public delegate void MainThreadCallback(object param);

/// <summary>
/// Moves heavy work on the map off the main thread, and brings the results back a few a frame, so that a burst of them
/// stalls none.
/// </summary>
public sealed class TileThreader : SceneComponent
{
    /// <summary>
    /// One callback a frame for each 32 waiting, rounded up, and 16 at most: 33 waiting give 2,
    /// 1000 give 16.
    /// </summary>
    private const int MostCallbacks = 16, WaitingForEach = 32;
    private static readonly ILog s_log = LogManager.GetLogger<TileThreader>();
    private static readonly BlockingCollection<TileTask> s_work = [];
    /// <summary>
    /// Only grows, so a later OnCreate starts just the threads still lacking.
    /// </summary>
    private static int s_workers;

    public static ITileTask AddTask(ThreadTask task, MainThreadCallback callback, object param)
    {
        var added = new TileTask(task, callback, param, World.Current.Use<Results>().Done);
        s_work.Add(added);
        return added;
    }

    protected override void OnCreate()
    {
        // Leaves processors free for the rest: 8 give 5 workers, 4 give 2, and 1 still gives 1.
        int processors = Environment.ProcessorCount, available = Math.Max(Math.Max(processors - 3, processors / 2), 1), before = s_workers;
        // Threads of their own: the session, downloads and files need those of the process.
        for (; s_workers < available; s_workers++)
            new Thread(Work) { IsBackground = true, Name = "Map tiles" }.Start();
        ThreadPool.GetMinThreads(out _, out var completions);
        ThreadPool.GetMaxThreads(out _, out var mostCompletions);
        s_log.Info(() => $"Worker threads: {available}/{available} (was: {before}/{before}) "
            + $"Completion threads: {completions}/{mostCompletions} (was: {completions}/{mostCompletions}), Available threads: {available}");
    }

    protected override void OnFrame()
    {
        var done = World.Use<Results>().Done;
        int due;
        lock (done)
            due = Math.Min((done.Count + WaitingForEach - 1) / WaitingForEach, MostCallbacks);
        for (; due > 0; due--)
        {
            TileTask next;
            lock (done)
            {
                // A callback may have cancelled others.
                if (done.Count == 0)
                    return;
                next = done[0];
                done.RemoveAt(0);
            }

            // Called outside the lock, so workers can hand in results while a callback runs.
            next.Finish();
        }
    }

    private static void Work()
    {
        foreach (var task in s_work.GetConsumingEnumerable())
            task.Run();
    }

    private sealed class Results : WorldService
    {
        public List<TileTask> Done { get; } = [];
    }

    private sealed class TileTask(ThreadTask task, MainThreadCallback callback, object param, List<TileTask> done) : ITileTask
    {
        private bool _cancelled;

        public bool Cancel()
        {
            lock (done)
            {
                _cancelled = true;
                return done.Remove(this);
            }
        }

        public void Run()
        {
            // Only saves needless work; the check under the lock below is the one that decides.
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

            lock (done)
            {
                // Checked and added under the lock that Cancel takes: either Cancel finds the task
                // in the list, or the flag is seen here.
                if (!_cancelled)
                    done.Add(this);
            }
        }

        public void Finish() => callback(param);
    }
}
