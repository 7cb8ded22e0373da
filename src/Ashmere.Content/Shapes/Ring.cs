namespace Ashmere.Content.Shapes;

/// <summary>One level ring of a loft: its height, its half widths to the sides and ahead, and how far ahead its middle lies.</summary>
public readonly record struct Ring(float Y, float Width, float Depth, float Z = 0)
{
    /// <summary>Round.</summary>
    public Ring(float y, float radius) : this(y, radius, radius)
    {
    }

    /// <summary>The colour of the faces from here to the next ring, where it isn't the loft's own.</summary>
    public Color? Ink { get; init; }

    /// <summary>What moves the corners of this ring, where it isn't the builder's own bone alone.</summary>
    public Joint? Joint { get; init; }

    public Vector3 Middle => new(0, Y, Z);
}
