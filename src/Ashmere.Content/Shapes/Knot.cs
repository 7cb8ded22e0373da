namespace Ashmere.Content.Shapes;

/// <summary>One bend of a tube: where it is and how thick the tube is there.</summary>
public readonly record struct Knot(Vector3 At, float Radius)
{
    /// <summary>The colour from here to the next knot, where it isn't the tube's own.</summary>
    public Color? Ink { get; init; }

    /// <summary>What moves the corners around this knot, where it isn't the builder's own bone alone.</summary>
    public Joint? Joint { get; init; }
}
