namespace Korvane.Engine;

/// <summary>Shows what lies below only inside the rectangle, and lets fingers reach it only there.</summary>
public sealed class UiMask : UiComponent;
