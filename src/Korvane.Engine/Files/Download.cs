namespace Korvane.Engine;

/// <summary>One transfer. It changes only on the main thread, between frames.</summary>
public sealed class Download : EngineOperation
{
    private readonly CancellationTokenSource _abort = new();

    internal Download(Uri address) => Address = address;

    public Uri Address { get; }

    /// <summary>Bytes that have arrived.</summary>
    public long Received { get; internal set; }

    /// <summary>What came, once done without an error.</summary>
    public byte[]? Data { get; private set; }

    /// <summary>Why it failed, in a few words; null when all went well.</summary>
    public string? Error { get; private set; }

    /// <summary>The server's answer, such as 404; 0 when there was none.</summary>
    public int Status { get; internal set; }

    internal CancellationToken Aborted => _abort.Token;

    /// <summary>Ends the transfer: it is done at once, with an error.</summary>
    public void Abort()
    {
        _abort.Cancel();
        End(null, "aborted");
    }

    internal void Report(long received, long expected)
    {
        Received = received;
        Progress = expected > 0 ? Math.Clamp((float)received / expected, 0, 1) : 0;
    }

    internal void End(byte[]? data, string? error)
    {
        if (Done)
            return;
        Data = data;
        Error = error;
        Finish();
    }
}
