namespace Ashmere.Combat;

/// <summary>The skin of a rotling with one kind of hair, and its coarser twin for the distance.</summary>
public sealed record RotlingHair(Mesh Near, Mesh Far);
