namespace Korvane.Sdk.ModelFramework;

/// <summary>What a session keeps of a file.</summary>
/// <param name="Time">
/// When it was written; null until it is. An older one on the disk belongs to a folder that was moved away and put back, and a
/// newer one comes from another computer that shares the folder.
/// </param>
internal sealed record KeptFile(byte[] Data, DateTime? Time = null);
