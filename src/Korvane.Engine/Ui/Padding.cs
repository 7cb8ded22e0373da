namespace Korvane.Engine;

/// <summary>The room that a row, column or grid leaves inside its edges; below 0 its content reaches over them.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public Padding(float across, float along) : this(across, along, across, along)
    {
    }

    public static implicit operator Padding(float all) => new(all, all);

    internal float Before(int axis) => axis == 0 ? Left : Top;
    internal float Total(int axis) => axis == 0 ? Left + Right : Top + Bottom;
}
