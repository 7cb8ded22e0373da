namespace Vexo.Sdk;

public interface ILoadSharedModelDescription
{
    string Id { get; }

    /// <summary>The sequence number of the last shared command that the data contains.</summary>
    long Sequence { get; }

    ArraySegment<byte> Data { get; }
}
