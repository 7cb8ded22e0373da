namespace Korvane.Engine.Host;

using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>Which letter stands on a key. The drawing library names keys by their place on an American keyboard.</summary>
internal static partial class KeyboardLayout
{
    private const uint ScanCodeToKey = 1;

    /// <summary>The rows of an American keyboard, each with the scan code of its first key.</summary>
    private static readonly (string Keys, int First)[] s_rows = [("QWERTYUIOP[]", 16), ("ASDFGHJKL;'", 30), ("ZXCVBNM,./", 44)];

    /// <summary>Null where it isn't a Latin letter, or the system doesn't tell.</summary>
    public static Key? LetterAt(KeyboardKey place)
    {
        foreach ((var keys, var first) in s_rows)
        {
            var index = keys.IndexOf((char)place);
            if (index < 0)
                continue;
            var character = OperatingSystem.IsWindows() ? MapVirtualKey((uint)(first + index), ScanCodeToKey)
                : OperatingSystem.IsLinux() ? X11.CharacterOf(first + index) : 0;
            return character < 128 && char.IsAsciiLetter((char)character) ? (Key)char.ToUpperInvariant((char)character) : null;
        }

        return null;
    }

    [LibraryImport("user32", EntryPoint = "MapVirtualKeyW")]
    private static partial uint MapVirtualKey(uint code, uint kind);
}
