namespace Korvane.Engine;

/// <summary>Hears of presses that end where they began and never turned into a drag.</summary>
public interface IPointerClick
{
    void OnPointerClick(Pointer pointer);
}
