namespace Korvane.Sdk.ModelFramework;

using System.Collections.Immutable;
using System.Security.Cryptography;

/// <summary>What a session keeps of a file.</summary>
internal sealed record KeptFile(byte[] Data)
{
    /// <summary>When the file was written that the session has read or saved last; null while it knows of none.</summary>
    public DateTime? Time { get; init; }

    /// <summary>Whether that file holds the data.</summary>
    public bool IsSaved { get; private init; }

    /// <summary>When the first one was written that the session knows; long ago if it began without any, so that none is from before.</summary>
    public DateTime Since { get; init; }

    /// <summary>The checksums of what it has held before.</summary>
    private ImmutableHashSet<Guid> Former { get; init; } = [];

    public KeptFile SaveAt(DateTime time) => this with { Time = time, IsSaved = true, Since = time < Since ? time : Since };

    public KeptFile Change(byte[] data) => this with { Data = data, IsSaved = false, Former = Former.Add(Sum(Data)) };

    /// <summary>
    /// Whether this is from before, and back with its folder. Anything else comes from another computer, which may well have written it
    /// earlier than this one has saved.
    /// </summary>
    public bool IsFormer(byte[] found, DateTime time) => time < Since || Former.Contains(Sum(found));

    public static Guid Sum(byte[] data) => new(MD5.HashData(data));
}
