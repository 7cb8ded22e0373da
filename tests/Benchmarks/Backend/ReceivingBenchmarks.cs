namespace Benchmarks.Backend;

using System.IO.Compression;
using System.Text;
using BenchmarkDotNet.Attributes;
using Korvane.Engine;
using Korvane.Sdk.ModelFramework;
using Korvane.Sdk.Serializers;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>A packed message of a megabyte on its way through the pipeline, and its unpacking alone.</summary>
[MemoryDiagnoser]
public class ReceivingBenchmarks : IGameEntryPoint2
{
    private readonly Line _line = new();
    private readonly byte[] _unpacked = new byte[2 << 20];
    private byte[] _frame = [];

    [GlobalSetup]
    public void Setup()
    {
        var world = new World();
        world.Use<Folders>().Persistent = world.Use<Folders>().Packaged = Directory.CreateTempSubdirectory("benchmark").FullName;
        var context = ClientCommandExecutionContext.CreateDefault(world.ActiveScene.Add("Context"), offline: true, enableModelCaching: false);
        new CommandPipeline(this, "", context, (ISaveContext)context.StorageService, _line, context.LoggingService)
            .Setup(new ClientPipelineOptions("game", "1", "localhost", 1, "", new JsonSerializer()));

        var text = new StringBuilder();
        for (var i = 0; text.Length < 1 << 20; i++)
            text.Append($"{{\"Id\":\"Rotling{i}\",\"Health\":{i * 37 % 1000}}},");

        var message = VexoMessageBuilder.CommandResponse(0).Write(PlatformCommand.Heartbeat).Write(text.ToString()).BuildCopy();
        var frame = new MemoryStream();
        frame.Write([1, 1, 0, 0, 0, 0]);
        using (var zip = new GZipStream(frame, CompressionLevel.Optimal, leaveOpen: true))
            zip.Write(message);

        _frame = frame.ToArray();
    }

    [Benchmark(Baseline = true)]
    public int GZipStreamAlone()
    {
        using var zip = new GZipStream(new MemoryStream(_frame, 6, _frame.Length - 6), CompressionMode.Decompress);
        return zip.ReadAtLeast(_unpacked, _unpacked.Length, throwOnEndOfStream: false);
    }

    [Benchmark]
    public void Pipeline() => _line.Receive!(_frame);

    public IGameSession CreateSession(ICreateSessionContext context) => throw new NotSupportedException();

    public IGameSession CreateSession(CreateSessionContext context) => throw new NotSupportedException();

    private sealed class Line : ICommandPipelineTransport
    {
        public PipelineTransportDataDelegate? Receive { get; private set; }

        public long BytesSent => 0;

        public long BytesReceived => 0;

        public void Setup(PipelineTransportDataDelegate onData, PipelineTransportErrorDelegate onError) => Receive = onData;

        public void Open(string host, uint port, string serverLocalPath, string authToken)
        {
        }

        public void Close()
        {
        }

        public void Send(byte[] data)
        {
        }
    }
}
