namespace Korvane.Engine;

/// <summary>Something that takes more than a frame. Routines can wait for it.</summary>
public class EngineOperation
{
    public bool Done { get; private set; }
    public float Progress { get; protected set; }

    public event Action<EngineOperation>? Completed;

    protected internal void Finish()
    {
        if (Done)
            return;
        Progress = 1;
        Done = true;
        Completed?.Invoke(this);
    }
}
