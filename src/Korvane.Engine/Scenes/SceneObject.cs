namespace Korvane.Engine;

using System.Diagnostics.CodeAnalysis;

/// <summary>
/// A named thing in a scene: a place in the hierarchy and the components that make it do something.
/// Outside any scene it is a template: it can be posed, filled, searched and copied, and nothing on it runs.
/// </summary>
public class SceneObject : SceneEntity
{
    private static int s_lastId;
    private readonly List<SceneComponent> _components = [];
    private bool _activeSelf = true;
    private bool _ending;

    public SceneObject(string name = "", Transform? transform = null)
    {
        Name = name;
        Transform = transform ?? new Transform();
        if (Transform.Owner != null)
            throw new InvalidOperationException($"The transform of '{Transform.Owner.Name}' can't place '{name}' too.");
        Transform.Owner = this;
    }

    public string Name { get; set; }
    public int Id { get; } = Interlocked.Increment(ref s_lastId);
    public int Layer { get; set; }
    public string Tag { get; set; } = "";
    public Transform Transform { get; }

    /// <summary>The scene that the object is part of; none for a template.</summary>
    public Scene? Scene { get; private set; }

    public World? World => Scene?.World;
    public bool IsTemplate => Scene == null;
    public IReadOnlyList<SceneComponent> Components => _components;

    public SceneObject? Parent => Transform.Parent?.Owner;

    /// <summary>The object's own switch. It is at work only when its parents are on too.</summary>
    public bool Active
    {
        get => _activeSelf;
        set
        {
            if (_activeSelf == value || _ending)
                return;
            _activeSelf = value;
            Transform.OnActiveChanged();
            Refresh();
        }
    }

    /// <summary>True while the object and all its parents are on, inside a scene.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Adds a component; in an active object it is created and enabled before this returns.</summary>
    public T Add<T>(T component) where T : SceneComponent
    {
        if (component.Owner != null)
            throw new InvalidOperationException($"{component.GetType().Name} already belongs to '{component.Owner.Name}'.");
        component.Attach(this);
        _components.Add(component);
        if (ActiveInHierarchy)
            component.Wake();
        return component;
    }

    public T Add<T>() where T : SceneComponent, new() => Add(new T());

    public SceneObject AddChild(SceneObject child)
    {
        child.Transform.SetParent(Transform, keepWorld: false);
        return child;
    }

    /// <summary>The first component of this type on the object itself.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    public bool TryGet<T>([NotNullWhen(true)] out T? component) where T : class => (component = Get<T>()) != null;

    public T GetOrAdd<T>() where T : SceneComponent, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of this type on the object or below it, parents before children.</summary>
    public T? GetBelow<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy && Scene != null)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in Transform.Children)
        {
            if ((includeInactive || child.Owner._activeSelf) && child.Owner.GetBelow<T>(includeInactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Appends every component of this type on the object and below it, parents before children.</summary>
    public void GetAllBelow<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !_activeSelf)
            return;
        foreach (var component in _components)
        {
            if (component is T found)
                into.Add(found);
        }

        foreach (var child in Transform.Children)
            child.Owner.GetAllBelow(into, includeInactive);
    }

    public List<T> GetAllBelow<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetAllBelow(found, includeInactive);
        return found;
    }

    /// <summary>The first component of this type on the object or on a parent.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>The first object with this name at or below this one, inactive ones included.</summary>
    public SceneObject? Find(string name)
    {
        if (Name == name)
            return this;
        foreach (var child in Transform.Children)
        {
            if (child.Owner.Find(name) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Makes a copy of the object and all that is below it. See <see cref="TreeCopier"/>.</summary>
    public SceneObject Copy(Transform? parent = null) => TreeCopier.Copy(this, parent);

    /// <summary>Ends the object, its components and all that is below it, at once.</summary>
    public void Destroy()
    {
        if (_ending)
            return;
        _ending = true;
        // From outside the tree reads as gone before the first callback runs.
        _activeSelf = false;
        Refresh();
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
        {
            if (i < Transform.ChildCount)
                Transform.Children[i].Owner.Destroy();
        }

        for (var i = _components.Count - 1; i >= 0; i--)
        {
            if (i < _components.Count)
                _components[i].EndLife();
        }

        var scene = Scene;
        Destroyed = true;
        Transform.SetParent(null, keepWorld: false);
        scene?.RemoveRoot(this);
        Scene = null;
    }

    public override string ToString() => Name;

    internal void Remove(SceneComponent component) => _components.Remove(component);

    internal void EnterScene(Scene? scene)
    {
        if (Scene != scene)
            SetScene(scene);
        Refresh();
    }

    internal void ParentChanged(SceneObject? oldParent, SceneObject? newParent)
    {
        if (Destroyed)
            return;
        if (newParent != null)
        {
            if (Scene != newParent.Scene)
                SetScene(newParent.Scene);
        }
        else if (oldParent != null && Scene != null)
        {
            Scene.AddRoot(this);
        }

        Refresh();
    }

    internal void ChildrenChanged()
    {
        if (!ActiveInHierarchy)
            return;
        for (var i = 0; i < _components.Count; i++)
            _components[i].Guard(static c => c.OnChildrenChanged());
    }

    internal void RectResized()
    {
        if (!ActiveInHierarchy)
            return;
        for (var i = 0; i < _components.Count; i++)
            _components[i].Guard(static c => c.OnRectResized());
    }

    private void SetScene(Scene? scene)
    {
        if (ActiveInHierarchy && scene?.World != Scene?.World)
            Sleep();
        Scene = scene;
        foreach (var child in Transform.Children)
            child.Owner.SetScene(scene);
    }

    private void Refresh()
    {
        var active = Scene != null && _activeSelf && !_ending && (Parent?.ActiveInHierarchy ?? true);
        if (active == ActiveInHierarchy)
            return;
        if (!active)
        {
            Sleep();
            return;
        }

        ActiveInHierarchy = true;
        ForEach(_components, static component =>
        {
            if (component.Owner.ActiveInHierarchy)
                component.Wake();
        });
        ForEach(Transform.Children, static child => child.Owner.Refresh());
    }

    private void Sleep()
    {
        if (!ActiveInHierarchy)
            return;
        ActiveInHierarchy = false;
        Scene!.World.Routines.StopAll(this);
        // One of them may switch the object on again: then those whose turn hasn't come go on.
        ForEach(_components, static component =>
        {
            if (!component.Owner.ActiveInHierarchy)
                component.Rest();
        });
        ForEach(Transform.Children, static child =>
        {
            if (child.Owner.Parent is not { ActiveInHierarchy: true })
                child.Owner.Sleep();
        });
    }

    /// <summary>
    /// Gives each its turn, also when one ends or moves itself meanwhile: then it begins anew, as a second turn changes nothing.
    /// </summary>
    private static void ForEach<T>(IReadOnlyList<T> items, Action<T> turn) where T : class
    {
        for (var i = 0; i < items.Count;)
        {
            var item = items[i];
            turn(item);
            i = i < items.Count && items[i] == item ? i + 1 : 0;
        }
    }
}
