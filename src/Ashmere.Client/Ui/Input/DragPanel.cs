namespace Ashmere.UX.UserInput;

using Korvane.Sdk.Logging;

/// <summary>Tells how a finger is dragged over it, for those who look for a lost touch.</summary>
public sealed class DragPanel : SceneComponent, IPointerDrag
{
    private const int Lines = 3;

    private static readonly ILog s_log = LogManager.GetLogger<DragPanel>();
    private readonly Queue<string> _lines = new();

    public required UiText DebugText { get; set; }

    public void OnDrag(Pointer pointer)
    {
        var line = $"Dragging! {pointer.Id} at pos {pointer.Position}";
        s_log.Warn(() => line);
        _lines.Enqueue(line);
        if (_lines.Count > Lines)
            _lines.Dequeue();
        DebugText.Text = string.Concat(_lines.Select(last => last + "\n"));
    }
}
