namespace Korvane.Engine;

/// <summary>Knows all cameras and everything that they can see, and finds out each frame what they do see.</summary>
public sealed class DrawingService : WorldService
{
    private readonly List<Camera> _cameras = [];
    private readonly StillMeshes _still;

    public DrawingService() => _still = new StillMeshes(Drawables);

    /// <summary>In the order in which they draw.</summary>
    public IReadOnlyList<Camera> Cameras => _cameras;

    /// <summary>All that are on, but for still ones that their group draws.</summary>
    public LiveList<Drawable> Drawables { get; } = new();

    /// <summary>The first camera that draws on the screen.</summary>
    public Camera? MainCamera => _cameras.Find(static camera => camera.Target == null);

    protected internal override void OnAttach()
    {
        var light = World.Use<WorldLight>();
        World.Every(FramePhase.Drawing, () => Look(light));
    }

    internal void Add(Drawable drawable)
    {
        if (drawable is MeshView { Still: true } view && _still.Add(view))
            return;
        Drawables.Add(drawable);
    }

    internal void Remove(Drawable drawable)
    {
        if (drawable is MeshView { Member: not null } view)
            _still.Remove(view);
        Drawables.Remove(drawable);
    }

    internal void Add(Camera camera) => _cameras.Add(camera);
    internal void Remove(Camera camera) => _cameras.Remove(camera);

    private void Look(WorldLight light)
    {
        // They are nearly always in order already.
        for (var i = 1; i < _cameras.Count; i++)
        {
            for (var to = i; to > 0 && _cameras[to - 1].Depth > _cameras[to].Depth; to--)
                (_cameras[to - 1], _cameras[to]) = (_cameras[to], _cameras[to - 1]);
        }

        _still.Advance();
        var frame = World.Clock.Frame;
        var covered = World.Use<Screen>().Covered;
        for (var i = 0; i < _cameras.Count; i++)
        {
            if (!covered || _cameras[i].Target != null)
                _cameras[i].Sight.Look(_cameras[i], Drawables, _still.Groups, light, frame);
        }

        foreach (var drawable in Drawables)
            drawable.ForgetIfUnseen(frame);
    }
}
