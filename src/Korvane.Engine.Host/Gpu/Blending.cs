namespace Korvane.Engine.Host;

/// <summary>OpenGL's numbers for how a pixel joins what is already there.</summary>
internal static class Blending
{
    /// <summary>Factors: all of it, its opacity, and what its opacity leaves.</summary>
    public const int One = 1, Opacity = 0x0302, Rest = 0x0303;

    public const int Sum = 0x8006;
}
