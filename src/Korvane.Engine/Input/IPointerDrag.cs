namespace Korvane.Engine;

/// <summary>Is dragged by fingers that were put down on its object or below. At most one move a frame.</summary>
public interface IPointerDrag
{
    void OnBeginDrag(Pointer pointer)
    {
    }

    void OnDrag(Pointer pointer);

    void OnEndDrag(Pointer pointer)
    {
    }
}
