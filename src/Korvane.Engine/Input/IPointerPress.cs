namespace Korvane.Engine;

/// <summary>Hears of presses on its object and below, on canvases and colliders alike.</summary>
public interface IPointerPress
{
    void OnPointerDown(Pointer pointer);

    /// <summary>When the finger lifts anywhere, or earlier when somebody else drags with it.</summary>
    void OnPointerUp(Pointer pointer)
    {
    }
}
