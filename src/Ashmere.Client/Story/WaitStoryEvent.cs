namespace Ashmere.StoryEngine;

/// <summary>
/// What a chapter's script yields to wait for an event: the listener calls <see cref="Advance"/> when it has come. One object
/// serves all waits of a script.
/// </summary>
public sealed class WaitStoryEvent : Wait
{
    private GameEventDelegate? _listener;
    private Func<bool>? _isSo;
    private bool _waiting;
    private float _timeLimit;
    private double _start;
    private int _number;

    public bool keepWaiting => _waiting && !IsTooLate;

    private bool IsTooLate => _timeLimit > 0 && World.Current.Clock.Time - _start >= _timeLimit;

    public WaitStoryEvent Listen(GameEventDelegate storyEventListener) => WaitAndListen(0, storyEventListener);

    /// <param name="waitSeconds">After which the script goes on in any case; 0 for never.</param>
    /// <param name="storyEventListener">Hears of everything that happens.</param>
    public WaitStoryEvent WaitAndListen(float waitSeconds, GameEventDelegate storyEventListener)
    {
        CleanUp();
        (_timeLimit, _start, _listener, _isSo, _waiting) = (waitSeconds, World.Current.Clock.Time, storyEventListener, null, true);
        StoryManager.Instance.GameEventHandler += storyEventListener;
        StoryManager.Instance.SendTutorialWaitAnalytic(_number++);
        return this;
    }

    /// <summary>
    /// Looks in each frame as well, and goes on once this holds: what is waited for may have come before, and a page that
    /// another one clears away tells nobody.
    /// </summary>
    public WaitStoryEvent Or(Func<bool> isSo)
    {
        _isSo = isSo;
        return this;
    }

    public void Advance()
    {
        if (!_waiting)
            return;
        _waiting = false;
        CleanUp();
    }

    public void CleanUp()
    {
        if (_listener != null)
            StoryManager.Instance?.GameEventHandler -= _listener;
        _listener = null;
    }

    protected override bool IsOver(Clock clock)
    {
        if (keepWaiting && _isSo?.Invoke() != true)
            return false;
        _waiting = false;
        CleanUp();
        return true;
    }
}
