namespace Ashmere.Client.Services;

/// <summary>Shows the last lines of the log, from its first opening on. While it is closed, a badge counts them.</summary>
public sealed class LogConsole : SceneComponent
{
    private const int Lines = 40;

    private readonly Queue<string> _lines = [];

    /// <summary>Notes, warnings and errors since the window was closed, and how many of them the badge knows.</summary>
    private readonly int[] _new = new int[3], _told = new int[3];

    private bool _changed;

    public UiText Text { get; set; } = null!;

    public SceneObject Window { get; set; } = null!;

    public DebugLogPopup Popup { get; set; } = null!;

    public void ShowLogWindow()
    {
        Window.Active = true;
        lock (_lines)
            _changed = true;
    }

    public void HideLogWindow()
    {
        Window.Active = false;
        lock (_lines)
        {
            Array.Clear(_new);
            Array.Clear(_told);
        }

        Popup.OnSetVisible();
    }

    protected override void OnCreate() => World.Log.Written += Write;

    protected override void OnDestroy() => World.Log.Written -= Write;

    protected override void OnFrame()
    {
        lock (_lines)
        {
            if (!_changed)
                return;
            _changed = false;
            if (Window.Active)
                Text.Text = string.Join('\n', _lines);
            else
                TellCounts();
        }
    }

    private void TellCounts()
    {
        Tell(0, Popup.NewInfoLogArrived);
        Tell(1, Popup.NewWarningLogArrived);
        Tell(2, Popup.NewErrorLogArrived);

        void Tell(int kind, Action<int> tell)
        {
            if (_told[kind] == _new[kind])
                return;
            _told[kind] = _new[kind];
            tell(_new[kind]);
        }
    }

    /// <summary>On any thread.</summary>
    private void Write(string text, string trace, LogKind kind)
    {
        lock (_lines)
        {
            if (_lines.Count == Lines)
                _lines.Dequeue();
            _lines.Enqueue($"{kind}: {text}");
            _new[int.Min((int)kind, 2)]++;
            _changed = true;
        }
    }
}
