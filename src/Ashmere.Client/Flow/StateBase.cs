namespace Ashmere.States;

using Korvane.Sdk.Logging;

/// <summary>
/// One screen or phase of the game. The state machine makes a new one for each visit, so what must last longer lives in
/// <see cref="GlobalState"/>. Entry and exit may take many frames; nothing else changes meanwhile.
/// </summary>
public abstract class StateBase : _IState
{
    private static readonly ILog s_log = LogManager.GetLogger<HFSM>();

    private HFSM _hfsm = null!;

    public static event OnStateChangeEventHandler? StateChanged;

    HFSM _IState.owner { set => _hfsm = value; }

    IEnumerator _IState.onEnter()
    {
        s_log.Trace(() => ">>> " + GetType().Name);
        DebugMenuHelper.Offer(this);
        yield return OnEnter();
    }

    IEnumerator _IState.onExit()
    {
        s_log.Trace(() => "<<< " + GetType().Name);
        DebugMenuHelper.Withdraw(this);
        yield return OnExit();
    }

    protected internal virtual IEnumerator OnEnter()
    {
        yield break;
    }

    protected internal virtual IEnumerator OnExit()
    {
        yield break;
    }

    /// <summary>The nearest active state of this type, seen from the innermost one.</summary>
    public T GetParent<T>() where T : class => _hfsm.GetParent<T>();

    protected void NotifyStateChangeComplete() => StateChanged?.Invoke(GetType().Name);
}
