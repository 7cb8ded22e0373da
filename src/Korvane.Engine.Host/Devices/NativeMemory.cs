namespace Korvane.Engine.Host;

using System.Runtime.InteropServices;

/// <summary>What libraries written in C take, above all the driver for its copies of pictures and meshes.</summary>
internal static partial class NativeMemory
{
    /// <summary>
    /// Gives back to the system what is free. Otherwise the GNU allocator keeps it for pieces that never come, a third of all
    /// that the game holds after an evening. Where it gives back each large piece at once, drivers that draw in memory take and
    /// lose some in every frame, which costs them more than the drawing.
    /// </summary>
    public static void ReturnFree()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = Trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Other allocators do so by themselves.
        }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint rest);
}
