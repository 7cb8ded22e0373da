namespace Korvane.Sdk.ModelFramework;

/// <summary>What a session keeps of a file.</summary>
internal sealed class KeptFile(byte[] data)
{
    public byte[] Data => data;

    /// <summary>When it was written with this data; null until it is. A file of any other time is written again.</summary>
    public DateTime? Time { get; set; }
}
