using Korvane.Engine;

namespace Ashmere.Client.Services;

/// <summary>Shows the last lines of the log, from its first opening on.</summary>
public sealed class LogConsole : SceneComponent
{
    private const int c_lines = 40;

    private readonly Queue<string> _lines = [];
    private bool _changed;

    public UiText Text { get; set; } = null!;

    public void Close() => Owner.Active = false;

    protected override void OnCreate() => World.Log.Written += Write;

    protected override void OnDestroy() => World.Log.Written -= Write;

    protected override void OnFrame()
    {
        lock (_lines)
        {
            if (_changed)
                Text.Text = string.Join('\n', _lines);
            _changed = false;
        }
    }

    /// <summary>On any thread.</summary>
    private void Write(string text, string trace, LogKind kind)
    {
        lock (_lines)
        {
            if (_lines.Count == c_lines)
                _lines.Dequeue();
            _lines.Enqueue($"{kind}: {text}");
            _changed = true;
        }
    }
}
