namespace Korvane.Engine;

using System.Collections;

/// <summary>Advances a world's routines, in the order in which they were started.</summary>
public sealed class RoutineRunner
{
    private readonly World _world;
    private readonly List<FrameRoutine> _routines = [];
    private bool _advancing;

    internal RoutineRunner(World world) => _world = world;

    public int Count => _routines.Count(r => !r.Done);

    /// <summary>
    /// Runs the routine to its first wait and keeps it going while its host is active; without a host it ends only by itself.
    /// </summary>
    public FrameRoutine Start(SceneObject? host, IEnumerator routine)
    {
        var started = new FrameRoutine(host, routine);
        if (host is { ActiveInHierarchy: false })
        {
            _world.Log.Error($"A routine can't start on '{host.Name}', which is inactive.", host);
            started.Stop();
            return started;
        }

        _routines.Add(started);
        started.Run(_world);
        return started;
    }

    internal void Advance() => Walk(atFrameEnd: false);

    internal void EndFrame()
    {
        Walk(atFrameEnd: true);
        _routines.RemoveAll(static r => r.Done);
    }

    internal void StopAll(SceneObject host)
    {
        for (var i = 0; i < _routines.Count; i++)
        {
            if (_routines[i].Host == host)
                _routines[i].Stop();
        }
    }

    private void Walk(bool atFrameEnd)
    {
        if (_advancing)
            throw new InvalidOperationException("A frame can't begin inside another.");
        _advancing = true;
        try
        {
            var count = _routines.Count;
            for (var i = 0; i < count; i++)
            {
                if (_routines[i].WaitsForFrameEnd == atFrameEnd)
                    _routines[i].Advance(_world);
            }
        }
        finally
        {
            _advancing = false;
        }
    }
}
