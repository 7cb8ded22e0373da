namespace Korvane.Engine;

/// <summary>A component whose opacity clips may set, on the object that the clip moves.</summary>
public interface IFades
{
    float Alpha { get; set; }
}
