namespace Ashmere.States;

using Korvane.Sdk.Logging;

/// <summary>
/// The hierarchical state machine behind every screen change. The active states are the path from a root down to the
/// innermost one. Transitions are requested by name and run one after the other, after the end of the frame.
/// </summary>
public sealed class HFSM(SceneComponent owner)
{
    private static readonly ILog s_log = LogManager.GetLogger<HFSM>();

    private readonly Stack<StateBase> _stateStack = [];
    private readonly Queue<string> _transitionQueue = [];
    private readonly Dictionary<(Type State, string Name), Type> _transitions = [];
    private readonly Dictionary<Type, Type> _parents = [];

    /// <summary>An error escaped a state's entry or exit, so the running transition will never end.</summary>
    public event Action? TransitionFailed;

    public bool IsTransitionRoutineRunning { get; private set; }

    public StateBase? Current => _stateStack.TryPeek(out var top) ? top : null;

    internal SceneComponent Owner { get; } = owner;

    public void RegisterParent<TChild, TParent>() where TChild : StateBase, new() where TParent : StateBase, new() =>
        _parents.Add(typeof(TChild), typeof(TParent));

    public void RegisterTransition<TSource, TTarget>(string name) where TSource : StateBase, new() where TTarget : StateBase, new() =>
        _transitions[(typeof(TSource), name)] = typeof(TTarget);

    public void Start<T>() where T : StateBase, new()
    {
        IsTransitionRoutineRunning = true;
        Owner.StartRoutine(StartRoutine(typeof(T)));
    }

    /// <summary>Never fails and never acts at once.</summary>
    public void ApplyTransition(string name)
    {
        _transitionQueue.Enqueue(name);
        if (IsTransitionRoutineRunning)
            return;

        IsTransitionRoutineRunning = true;
        Owner.StartRoutine(TransitionRoutine());
    }

    /// <summary>The innermost active state of this type. Some ask in every frame, so that makes no garbage.</summary>
    public T GetParent<T>() where T : class
    {
        foreach (var state in _stateStack)
        {
            if (state is T parent)
                return parent;
        }

        throw new InvalidOperationException("Parent not found");
    }

    /// <summary>Lets the machine go on after a transition that failed.</summary>
    public void ResetTransitionRoutine() => IsTransitionRoutineRunning = false;

    private IEnumerator StartRoutine(Type state)
    {
        yield return PushStates(FindPath(state, null), null);
        yield return TransitionRoutine();
    }

    private IEnumerator TransitionRoutine()
    {
        yield return Wait.EndOfFrame;
        while (_transitionQueue.TryDequeue(out var name))
        {
            var current = Current?.GetType();
            if (FindTarget(name) is not { } target)
            {
                s_log.Warn(() => $"No transition \"{name}\" from state {current?.Name} or its parent");
                continue;
            }

            var ancestor = AncestorsOf(current).FirstOrDefault(AncestorsOf(target).Contains);
            yield return PushStates(FindPath(target, ancestor), ancestor);
        }

        IsTransitionRoutineRunning = false;
    }

    /// <summary>Leaves the states below the common parent, innermost first, and enters the new ones, outermost first.</summary>
    private IEnumerator PushStates(List<Type> downChain, Type? commonParent)
    {
        var done = false;
        try
        {
            while (_stateStack.Count > 0 && _stateStack.Peek().GetType() != commonParent)
            {
                _IState state = _stateStack.Pop();
                yield return state.onExit();
            }

            foreach (var type in downChain)
            {
                var created = (StateBase)Activator.CreateInstance(type)!;
                _stateStack.Push(created);
                _IState state = created;
                state.owner = this;
                yield return state.onEnter();
            }

            done = true;
        }
        finally
        {
            // A routine that ends with an error is disposed, and this is where that shows. So is one whose game ends.
            if (!done && Owner.Owner.ActiveInHierarchy)
                TransitionFailed?.Invoke();
        }
    }

    private Type? FindTarget(string name)
    {
        foreach (var state in _stateStack)
        {
            if (_transitions.TryGetValue((state.GetType(), name), out var target))
                return target;
        }

        return null;
    }

    /// <summary>The states from below the ancestor down to the given one.</summary>
    private List<Type> FindPath(Type state, Type? ancestor)
    {
        var path = AncestorsOf(state).TakeWhile(type => type != ancestor).ToList();
        path.Reverse();
        return path;
    }

    /// <summary>The state itself, its parent, and so on up to the root.</summary>
    private IEnumerable<Type> AncestorsOf(Type? state)
    {
        for (; state != null; state = _parents.GetValueOrDefault(state))
            yield return state;
    }
}
