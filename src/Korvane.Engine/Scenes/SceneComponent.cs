namespace Korvane.Engine;

using System.Collections;

/// <summary>
/// What makes a scene object do something. Override only the callbacks that are needed: a component that has none
/// for a phase costs nothing there. Public settable members are its settings, and what copies take over.
/// </summary>
public abstract class SceneComponent : SceneEntity
{
    private readonly ComponentTraits _traits;
    private bool _enabled = true;
    private bool _created;
    private bool _atWork;

    protected SceneComponent() => _traits = ComponentTraits.Of(GetType());

    /// <summary>The scene object that the component sits on.</summary>
    public SceneObject Owner { get; private set; } = null!;

    public Transform Transform => Owner.Transform;
    public World World => Owner.World ?? throw new InvalidOperationException($"'{Owner.Name}' is a template: it has no world.");

    /// <summary>The component's own switch.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            if (Owner is { ActiveInHierarchy: true })
                Apply();
        }
    }

    /// <summary>True while the component is on and its object is active.</summary>
    public bool AtWork => _atWork;

    public T? Get<T>() where T : class => Owner.Get<T>();

    /// <summary>
    /// Runs a routine up to its first wait and goes on with it each frame, until it ends or the object is deactivated.
    /// </summary>
    public FrameRoutine StartRoutine(IEnumerator routine) => World.Routines.Start(Owner, routine);

    /// <summary>Ends the component alone.</summary>
    public void Destroy()
    {
        if (Destroyed)
            return;
        Rest();
        EndLife();
        Owner.Remove(this);
    }

    /// <summary>Once, when the object first becomes active.</summary>
    protected internal virtual void OnCreate()
    {
    }

    protected internal virtual void OnEnable()
    {
    }

    /// <summary>Once, before the component's first frame.</summary>
    protected internal virtual void OnStart()
    {
    }

    protected internal virtual void OnPhysicsStep()
    {
    }

    protected internal virtual void OnFrame()
    {
    }

    /// <summary>After all frame callbacks, routines and animations of the frame.</summary>
    protected internal virtual void OnLateFrame()
    {
    }

    protected internal virtual void OnDisable()
    {
    }

    /// <summary>Once, if the component was ever created.</summary>
    protected internal virtual void OnDestroy()
    {
    }

    protected internal virtual void OnPause(bool paused)
    {
    }

    protected internal virtual void OnFocus(bool focused)
    {
    }

    protected internal virtual void OnQuit()
    {
    }

    protected internal virtual void OnRectResized()
    {
    }

    protected internal virtual void OnChildrenChanged()
    {
    }

    /// <summary>When a camera begins to see what the object draws.</summary>
    protected internal virtual void OnBecameVisible()
    {
    }

    internal bool NeedsStart { get; private set; }

    internal void Attach(SceneObject owner) => Owner = owner;

    internal void Wake()
    {
        if (!_created)
        {
            _created = true;
            NeedsStart = true;
            Guard(static c => c.OnCreate());
        }

        Apply();
    }

    internal void Rest()
    {
        if (!_atWork)
            return;
        _atWork = false;
        World.Unlist(this, _traits);
        Guard(static c => c.OnDisable());
    }

    internal void EndLife()
    {
        if (Destroyed)
            return;
        if (_created)
        {
            _created = false;
            Guard(static c => c.OnDestroy());
        }

        Destroyed = true;
    }

    internal void StartOnce()
    {
        if (!NeedsStart)
            return;
        NeedsStart = false;
        Guard(static c => c.OnStart());
    }

    /// <summary>Runs a callback so that its error ends in the log and not in the frame.</summary>
    internal void Guard(Action<SceneComponent> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception error)
        {
            (Owner.World ?? World.Current).Log.Error(error, this);
        }
    }

    private void Apply()
    {
        var atWork = _enabled && Owner.ActiveInHierarchy && !Destroyed;
        if (atWork == _atWork)
            return;
        if (!atWork)
        {
            Rest();
            return;
        }

        _atWork = true;
        World.List(this, _traits);
        Guard(static c => c.OnEnable());
    }
}
