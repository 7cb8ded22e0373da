namespace Korvane.Engine;

/// <summary>A soft shape behind a shape: how far it lies below, how far its edge fades, and its colour.</summary>
public readonly record struct Shadow(float Drop, float Blur, Color Color);
