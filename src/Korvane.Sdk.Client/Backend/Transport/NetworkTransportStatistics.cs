/*
 * Counts the bytes in each direction and stamps the steady time of the last transfer. The two
 * notify methods write with Interlocked and the properties read the same way, so reports from
 * several threads lose no bytes.
 */
namespace Korvane.Sdk.ModelFramework;

/// <summary>
/// What passed the backend connection's socket in the whole process. Sockets report from their own threads.
/// </summary>
public static class NetworkTransportStatistics
{
    private static long s_lastDataReceivedMs;
    private static long s_lastDataSentMs;
    private static long s_bytesReceived;
    private static long s_bytesSent;

    /// <summary>
    /// The stamp is 0 until the first report, so before that this yields the whole steady reading,
    /// not an age.
    /// </summary>
    public static long DataReceivedSinceMs => DeviceClock.SteadyMs - Interlocked.Read(ref s_lastDataReceivedMs);

    public static long DataSentSinceMs => DeviceClock.SteadyMs - Interlocked.Read(ref s_lastDataSentMs);

    public static long BytesReceived => Interlocked.Read(ref s_bytesReceived);

    public static long BytesSent => Interlocked.Read(ref s_bytesSent);

    public static void NotifyReceive(int byteCount)
    {
        Interlocked.Add(ref s_bytesReceived, byteCount);
        Interlocked.Exchange(ref s_lastDataReceivedMs, DeviceClock.SteadyMs);
    }

    public static void NotifySend(int byteCount)
    {
        Interlocked.Add(ref s_bytesSent, byteCount);
        Interlocked.Exchange(ref s_lastDataSentMs, DeviceClock.SteadyMs);
    }
}
