using Korvane.Engine;

/// <summary>Shows the rows of a result one after the other: each waits a little longer than the one before it.</summary>
public sealed class MissionEndInfoRowWait : SceneComponent
{
    private const string CanShow = "CanShow";

    /// <summary>How many rows came since the last went.</summary>
    private static int s_index;

    private float _counter, _waitTime;
    private bool _done;

    public Animator Animator { get; set; } = null!;

    /// <summary>That of the first row, in seconds.</summary>
    public float MinWaitTime { get; set; }

    public float WaitTimeInterval { get; set; }

    protected override void OnEnable()
    {
        (_counter, _waitTime, _done) = (0, MinWaitTime + WaitTimeInterval * s_index++, false);
        Animator.SetBool(CanShow, false);
    }

    protected override void OnDisable() => s_index = 0;

    protected override void OnFrame()
    {
        if (_done)
            return;
        _counter += World.Clock.Delta;
        if (_counter < _waitTime)
            return;
        Animator.SetBool(CanShow, true);
        _done = true;
    }
}
