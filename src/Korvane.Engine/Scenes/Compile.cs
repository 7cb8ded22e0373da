namespace Korvane.Engine;

using System.Runtime.CompilerServices;

/// <summary>How the runtime is to compile a method: `[MethodImpl(Compile.AtOnce)]`.</summary>
public static class Compile
{
    /// <summary>
    /// For loops that are busy from the first frame on: the runtime needs seconds to find that out, and then holds the game
    /// up while it compiles them well.
    /// </summary>
    public const MethodImplOptions AtOnce = MethodImplOptions.AggressiveOptimization;
}
