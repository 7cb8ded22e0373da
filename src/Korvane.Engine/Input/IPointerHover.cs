namespace Korvane.Engine;

/// <summary>Hears when a pointer comes over its object, or anything below, and when it leaves.</summary>
public interface IPointerHover
{
    void OnPointerEnter(Pointer pointer);
    void OnPointerExit(Pointer pointer);
}
