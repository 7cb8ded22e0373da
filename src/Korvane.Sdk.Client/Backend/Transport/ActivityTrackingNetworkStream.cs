namespace Korvane.Sdk.ModelFramework;

using System.Net.Sockets;

/// <summary>A socket's stream that tells <see cref="NetworkTransportStatistics"/> of every byte, encrypted as it passes.</summary>
public sealed class ActivityTrackingNetworkStream(Socket socket, bool ownsSocket) : NetworkStream(socket, ownsSocket)
{
    // The base reads and writes spans through these two, so overriding those as well would count every byte twice.
    public override int Read(byte[] buffer, int offset, int size) => Received(base.Read(buffer, offset, size));

    public override async ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancellationToken = default) =>
        Received(await base.ReadAsync(buffer, cancellationToken));

    public override void Write(byte[] buffer, int offset, int size)
    {
        Sending(size);
        base.Write(buffer, offset, size);
    }

    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancellationToken = default)
    {
        Sending(buffer.Length);
        return base.WriteAsync(buffer, cancellationToken);
    }

    private static int Received(int count)
    {
        if (count > 0)
            NetworkTransportStatistics.NotifyReceive(count);

        return count;
    }

    private static void Sending(int count)
    {
        if (count > 0)
            NetworkTransportStatistics.NotifySend(count);
    }
}
