namespace Korvane.Engine;

/// <summary>Hears of the mouse wheel over its object and below.</summary>
public interface IPointerWheel
{
    void OnPointerWheel(Pointer pointer);
}
