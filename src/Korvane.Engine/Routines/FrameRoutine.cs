namespace Korvane.Engine;

using System.Collections;

/// <summary>A method that goes on over several frames: it yields what it waits for.</summary>
public sealed class FrameRoutine
{
    private readonly Stack<IEnumerator> _calls = new();
    private object? _wait;
    private int _since;
    private bool _running;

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
        Done = true;
        // One that ends itself is in the middle of its work, and tidies up when it comes to its next wait.
        if (!_running)
            TidyUp();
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
        _running = true;
        try
        {
            while (!Done && _calls.TryPeek(out var call))
            {
                if (!call.MoveNext())
                {
                    _calls.Pop();
                    (call as IDisposable)?.Dispose();
                }
                else if (call.Current is IEnumerator inner)
                {
                    _calls.Push(inner);
                }
                else
                {
                    _wait = call.Current;
                    _since = world.Clock.Frame;
                    (_wait as Wait)?.Begin(world.Clock);
                    break;
                }
            }

            Done |= _calls.Count == 0;
        }
        catch (Exception error)
        {
            world.Log.Error(error, Host ?? (object)this);
            Done = true;
        }

        _running = false;
        if (Done)
            TidyUp();
    }

    private void TidyUp()
    {
        while (_calls.TryPop(out var call))
        {
            try
            {
                (call as IDisposable)?.Dispose();
            }
            catch (Exception error)
            {
                World.Current.Log.Error(error, Host ?? (object)this);
            }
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
