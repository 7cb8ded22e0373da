namespace Korvane.Engine;

/// <summary>A set of scene objects that is loaded and unloaded as one.</summary>
public sealed class Scene
{
    private readonly List<SceneObject> _roots = [];

    internal Scene(World world, string name)
    {
        World = world;
        Name = name;
    }

    public World World { get; }
    public string Name { get; }
    public bool Loaded { get; internal set; } = true;
    public IReadOnlyList<SceneObject> Roots => _roots;

    /// <summary>Puts a free object or template into the scene; if it is switched on, it comes to life inside this call.</summary>
    public SceneObject Add(SceneObject root)
    {
        if (root.Parent != null)
            root.Transform.SetParent(null, keepWorld: true);
        if (root.Scene != this)
        {
            root.Scene?.RemoveRoot(root);
            _roots.Add(root);
            root.EnterScene(this);
        }

        return root;
    }

    public SceneObject Add(string name) => Add(new SceneObject(name));

    public T? Find<T>(bool includeInactive = false) where T : class
    {
        for (var i = 0; i < _roots.Count; i++)
        {
            if (_roots[i].GetBelow<T>(includeInactive) is { } found)
                return found;
        }

        return null;
    }

    internal void AddRoot(SceneObject root) => _roots.Add(root);
    internal void RemoveRoot(SceneObject root) => _roots.Remove(root);
    internal int IndexOf(SceneObject root) => _roots.IndexOf(root);

    internal void Move(SceneObject root, int index)
    {
        if (_roots.Remove(root))
            _roots.Insert(Math.Clamp(index, 0, _roots.Count), root);
    }

    internal void Unload()
    {
        Loaded = false;
        while (_roots.Count > 0)
        {
            var last = _roots[^1];
            last.Destroy();
            // One that was destroyed before it was added doesn't leave by itself.
            _roots.Remove(last);
        }
    }
}
