namespace Korvane.Engine;

/// <summary>
/// Everything that runs: scenes, clock, routines, log and the engine's services, advanced frame by frame by a host.
/// </summary>
public sealed class World
{
    private static World? s_current;
    private readonly List<Scene> _scenes = [];
    private readonly List<Action>[] _phases = [.. Enum.GetValues<FramePhase>().Select(_ => new List<Action>())];
    private readonly Dictionary<Type, WorldService> _services = [];
    private readonly LiveList<SceneComponent> _all = new();
    private readonly LiveList<SceneComponent> _physics = new();
    private readonly LiveList<SceneComponent> _frames = new();
    private readonly LiveList<SceneComponent> _lateFrames = new();
    private readonly Queue<SceneComponent> _starting = new();
    private float _physicsDebt;

    public World()
    {
        s_current = this;
        Log = new EngineLog();
        Routines = new RoutineRunner(this);
        Survivors = new Scene(this, "Survivors");
        ActiveScene = new Scene(this, "Start");
        _scenes.Add(ActiveScene);
    }

    /// <summary>The world of this process. The newest one counts, so that a test starts afresh with `new World()`.</summary>
    public static World Current => s_current ?? throw new InvalidOperationException("No world was created yet.");

    public static bool Exists => s_current != null;

    public Clock Clock { get; } = new();
    public EngineLog Log { get; }
    public RoutineRunner Routines { get; }

    /// <summary>Builds the root objects of a scene by name, or answers null when there is no such scene.</summary>
    public Func<string, IEnumerable<SceneObject>?> SceneSource { get; set; } = _ => null;

    /// <summary>Where new objects go.</summary>
    public Scene ActiveScene { get; set; }

    /// <summary>Holds the objects that stay when scenes are replaced.</summary>
    public Scene Survivors { get; }

    public IReadOnlyList<Scene> Scenes => _scenes;
    public bool Paused { get; private set; }
    public bool Focused { get; private set; } = true;
    public bool Quitting { get; private set; }

    /// <summary>Asks the host to end the game after this frame.</summary>
    public event Action? QuitRequested;

    /// <summary>The world's own instance of an engine service.</summary>
    public T Use<T>() where T : WorldService, new()
    {
        if (_services.TryGetValue(typeof(T), out var known))
            return (T)known;
        var service = new T { World = this };
        _services.Add(typeof(T), service);
        service.OnAttach();
        return service;
    }

    /// <summary>Does this in every frame, in the given phase, after what was registered there before.</summary>
    public void Every(FramePhase phase, Action work) => _phases[(int)phase].Add(work);

    /// <summary>Adds a copy of the template to the active scene, or below a parent.</summary>
    public SceneObject Copy(SceneObject template, Transform? parent = null)
    {
        var copy = template.Copy(parent);
        return parent == null ? ActiveScene.Add(copy) : copy;
    }

    /// <summary>Like <see cref="Copy(SceneObject, Transform?)"/>, and answers the copy's twin of the given component.</summary>
    public T Copy<T>(T template, Transform? parent = null) where T : SceneComponent
    {
        var place = 0;
        foreach (var component in template.Owner.Components)
        {
            if (component == template)
                break;
            place++;
        }

        return (T)Copy(template.Owner, parent).Components[place];
    }

    /// <summary>Keeps the object, and all below it, when scenes are replaced.</summary>
    public void Keep(SceneObject root) => Survivors.Add(root);

    /// <summary>The first component of this type in any scene.</summary>
    public T? Find<T>(bool includeInactive = false) where T : class
    {
        if (Survivors.Find<T>(includeInactive) is { } kept)
            return kept;
        foreach (var scene in _scenes)
        {
            if (scene.Find<T>(includeInactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>
    /// Loads a scene over the next frames. Alone, it replaces all others when it is ready; otherwise it joins them.
    /// </summary>
    public SceneLoading LoadScene(string name, bool additive = false)
    {
        var loading = new SceneLoading(name);
        Routines.Start(null, Load(loading, additive));
        return loading;
    }

    /// <summary>Destroys the scene and its objects at the end of the frame.</summary>
    public EngineOperation UnloadScene(Scene scene)
    {
        var unloading = new EngineOperation();
        Routines.Start(null, Unload(scene, unloading));
        return unloading;
    }

    /// <summary>Runs one frame that follows the last one after the given time.</summary>
    public void Frame(float seconds)
    {
        Clock.Advance(seconds);
        StepPhysics();
        Run(FramePhase.Pointer);
        StartNew();
        foreach (var component in _frames)
            component.Guard(static c => c.OnFrame());
        Run(FramePhase.Components);
        Routines.Advance();
        Run(FramePhase.Routines);
        Run(FramePhase.Animation);
        Run(FramePhase.InverseKinematics);
        StartNew();
        foreach (var component in _lateFrames)
            component.Guard(static c => c.OnLateFrame());
        Run(FramePhase.LateComponents);
        Run(FramePhase.Layout);
        Run(FramePhase.Drawing);
        Routines.EndFrame();
        Run(FramePhase.EndOfFrame);
    }

    public void SetPaused(bool paused)
    {
        if (Paused == paused)
            return;
        Paused = paused;
        foreach (var component in _all)
            component.Guard(paused ? static c => c.OnPause(true) : static c => c.OnPause(false));
    }

    public void SetFocused(bool focused)
    {
        if (Focused == focused)
            return;
        Focused = focused;
        foreach (var component in _all)
            component.Guard(focused ? static c => c.OnFocus(true) : static c => c.OnFocus(false));
    }

    public void RequestQuit() => QuitRequested?.Invoke();

    /// <summary>Tells every component and service that the game ends. The host calls it once, after the last frame.</summary>
    public void Quit()
    {
        if (Quitting)
            return;
        Quitting = true;
        foreach (var component in _all)
            component.Guard(static c => c.OnQuit());
        foreach (var service in _services.Values.ToArray())
        {
            try
            {
                service.OnQuit();
            }
            catch (Exception error)
            {
                Log.Error(error, service);
            }
        }
    }

    internal void List(SceneComponent component, ComponentTraits traits)
    {
        _all.Add(component);
        if (component.NeedsStart && traits.HasStart)
            _starting.Enqueue(component);
        if (traits.HasFrame)
            _frames.Add(component);
        if (traits.HasLateFrame)
            _lateFrames.Add(component);
        if (traits.HasPhysicsStep)
            _physics.Add(component);
    }

    internal void Unlist(SceneComponent component, ComponentTraits traits)
    {
        _all.Remove(component);
        if (traits.HasFrame)
            _frames.Remove(component);
        if (traits.HasLateFrame)
            _lateFrames.Remove(component);
        if (traits.HasPhysicsStep)
            _physics.Remove(component);
    }

    private void StepPhysics()
    {
        _physicsDebt += Clock.Delta;
        while (_physicsDebt >= Clock.PhysicsStep)
        {
            _physicsDebt -= Clock.PhysicsStep;
            StartNew();
            foreach (var component in _physics)
                component.Guard(static c => c.OnPhysicsStep());
            Run(FramePhase.PhysicsStep);
        }
    }

    private void StartNew()
    {
        while (_starting.TryDequeue(out var component))
        {
            // One that was switched off again starts when it comes back.
            if (component.AtWork)
                component.StartOnce();
        }
    }

    private void Run(FramePhase phase)
    {
        var work = _phases[(int)phase];
        for (var i = 0; i < work.Count; i++)
        {
            try
            {
                work[i]();
            }
            catch (Exception error)
            {
                Log.Error(error, work[i].Target);
            }
        }
    }

    private System.Collections.IEnumerator Load(SceneLoading loading, bool additive)
    {
        yield return null;
        SceneObject[]? roots = null;
        try
        {
            roots = SceneSource(loading.Name)?.ToArray();
            if (roots == null)
                Log.Error($"There is no scene named '{loading.Name}'.", this);
        }
        catch (Exception error)
        {
            Log.Error(error, this);
        }

        if (roots != null)
        {
            // To make objects and to bring them to life take a frame each, for a finger may feel both at once.
            yield return null;
            var scene = new Scene(this, loading.Name);
            if (!additive)
            {
                foreach (var old in _scenes)
                    old.Unload();
                _scenes.Clear();
                ActiveScene = scene;
            }

            _scenes.Add(scene);
            loading.Scene = scene;
            foreach (var root in roots)
                scene.Add(root);
        }

        loading.Finish();
    }

    private System.Collections.IEnumerator Unload(Scene scene, EngineOperation unloading)
    {
        yield return Wait.EndOfFrame;
        scene.Unload();
        _scenes.Remove(scene);
        if (ActiveScene == scene)
        {
            if (_scenes.Count == 0)
                _scenes.Add(new Scene(this, "Empty"));
            ActiveScene = _scenes[0];
        }

        unloading.Finish();
    }
}
