namespace Korvane.Sdk.ModelFramework;

using System.Security.Cryptography;

/// <summary>
/// Adds a checksum before the content of a file. A power cut can leave zeros in the midst of a save, which may still read
/// as one.
/// </summary>
internal static class SealedFile
{
    private static readonly byte[] s_mark = [.. "md5 "u8];

    public static byte[] Seal(byte[] content) => [.. s_mark, .. MD5.HashData(content), .. content];

    public static bool IsSealed(byte[] file) => file.AsSpan().StartsWith(s_mark);

    /// <summary>The content. Files from before there were checksums are nothing else.</summary>
    public static byte[] Open(byte[] file)
    {
        if (!IsSealed(file))
            return file;

        var content = file[int.Min(s_mark.Length + MD5.HashSizeInBytes, file.Length)..];
        return file.AsSpan(s_mark.Length).StartsWith(MD5.HashData(content)) ? content : throw new InvalidDataException("The file is damaged");
    }
}
