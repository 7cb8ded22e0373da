namespace Korvane.Sdk.Client.Tests.Media.Bundles;

using System.Net;
using System.Net.Sockets;
using System.Text;

/// <summary>A small web server on this machine that can be as bad as real ones.</summary>
internal sealed class BundleServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly Queue<Fault> _faults = [];
    private readonly CancellationTokenSource _end = new();
    private int _silences;

    public BundleServer()
    {
        _listener.Start();
        _ = Serve();
    }

    public enum Fault
    {
        None,
        Refused,
        BreaksOff,
        Damaged,
        Silent,
    }

    /// <summary>By path.</summary>
    public Dictionary<string, byte[]> Files { get; } = [];

    public int Requests { get; private set; }

    public string Address => $"http://127.0.0.1:{((IPEndPoint)_listener.LocalEndpoint).Port}";

    /// <summary>What goes wrong with the next requests, one after the other.</summary>
    public void Plan(params ReadOnlySpan<Fault> faults)
    {
        foreach (var fault in faults)
            _faults.Enqueue(fault);
    }

    /// <summary>True once for each request that will never be answered.</summary>
    public bool HasFallenSilent()
    {
        if (Volatile.Read(ref _silences) == 0)
            return false;
        Interlocked.Decrement(ref _silences);
        return true;
    }

    public void Dispose()
    {
        _end.Cancel();
        _listener.Stop();
        _end.Dispose();
    }

    private async Task Serve()
    {
        try
        {
            while (true)
                _ = Answer(await _listener.AcceptTcpClientAsync(_end.Token));
        }
        catch (OperationCanceledException)
        {
        }
    }

    private async Task Answer(TcpClient client)
    {
        using (client)
        {
            var stream = client.GetStream();
            var head = new byte[4096];
            var length = await stream.ReadAsync(head, _end.Token);
            var path = Encoding.ASCII.GetString(head, 0, length).Split(' ')[1];
            var file = (byte[])Files[path].Clone();
            Fault fault;
            lock (_faults)
            {
                Requests++;
                _faults.TryDequeue(out fault);
            }

            if (fault == Fault.Silent)
            {
                Interlocked.Increment(ref _silences);
                await Task.Delay(Timeout.Infinite, _end.Token);
            }

            if (fault == Fault.Damaged)
                file[file.Length / 2] ^= 0xFF;
            var status = fault == Fault.Refused ? "503 Busy" : "200 OK";
            await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {file.Length}\r\nConnection: close\r\n\r\n"), _end.Token);
            await stream.WriteAsync(file.AsMemory(0, fault == Fault.BreaksOff ? file.Length / 2 : file.Length), _end.Token);
        }
    }
}
