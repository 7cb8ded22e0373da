namespace Korvane.Engine.Host;

using System.Runtime.InteropServices;

/// <summary>What libraries written in C take, above all the driver for its copies of pictures and meshes.</summary>
internal static partial class NativeMemory
{
    private const int MapThreshold = -3, Large = 512 * 1024;

    /// <summary>
    /// Has large pieces go back to the system as soon as they are free. Otherwise the GNU allocator keeps them for pieces
    /// that never come, a third of all that the game holds after an evening.
    /// </summary>
    public static void ReturnLargePieces()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = SetOption(MapThreshold, Large);
        }
        catch (EntryPointNotFoundException)
        {
            // Other allocators do so by themselves.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
