using System.Collections;

namespace Korvane.Engine;

/// <summary>A method that goes on over several frames: it yields what it waits for.</summary>
public sealed class FrameRoutine
{
    private readonly Stack<IEnumerator> _calls = new();
    private object? _wait;
    private int _since;

    internal FrameRoutine(SceneObject? host, IEnumerator routine)
    {
        Host = host;
        _calls.Push(routine);
    }

    public bool Done { get; private set; }

    internal SceneObject? Host { get; }
    internal bool WaitsForFrameEnd => _wait == Wait.EndOfFrame;

    /// <summary>Ends the routine where it waits. Its `finally` blocks still run.</summary>
    public void Stop()
    {
        if (Done)
            return;
        Done = true;
        while (_calls.TryPop(out IEnumerator? call))
            (call as IDisposable)?.Dispose();
    }

    /// <summary>Goes on if the wait is over. The wait of a frame that only began now is never over in that frame.</summary>
    internal void Advance(World world)
    {
        if (Done || (_since == world.Clock.Frame && !WaitsForFrameEnd) || !IsWaitOver(world.Clock))
            return;
        Run(world);
    }

    internal void Run(World world)
    {
        try
        {
            while (!Done)
            {
                IEnumerator call = _calls.Peek();
                if (!call.MoveNext())
                {
                    if (Done)
                        return;
                    _calls.Pop();
                    (call as IDisposable)?.Dispose();
                    if (_calls.Count > 0)
                        continue;
                    Done = true;
                    return;
                }

                if (call.Current is IEnumerator inner)
                {
                    _calls.Push(inner);
                    continue;
                }

                _wait = call.Current;
                _since = world.Clock.Frame;
                (_wait as Wait)?.Begin(world.Clock);
                return;
            }
        }
        catch (Exception error)
        {
            world.Log.Error(error, Host ?? (object)this);
            Stop();
        }
    }

    private bool IsWaitOver(Clock clock) => _wait switch
    {
        Wait wait => wait.IsOver(clock),
        FrameRoutine routine => routine.Done,
        EngineOperation operation => operation.Done,
        _ => true,
    };
}
