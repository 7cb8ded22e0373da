namespace Benchmarks.Backend;

using BenchmarkDotNet.Attributes;
using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>A player command's message, built by the codec and by the runtime's own writer.</summary>
[MemoryDiagnoser]
public class MessageCodecBenchmarks
{
    private readonly byte[] _command = new byte[300];
    private readonly MemoryStream _stream = new(VexoMessageBuilder.DefaultBufferSize);
    private readonly BinaryWriter _writer;

    public MessageCodecBenchmarks() => _writer = new BinaryWriter(_stream);

    [Benchmark(Baseline = true)]
    public byte[] BinaryWriterOverReusedStream()
    {
        _stream.SetLength(0);
        _writer.Write((byte)0);
        _writer.Write(0);
        _writer.Write((byte)PlatformCommand.ModelCommand);
        _writer.Write(7L);
        _writer.Write(1_700_000_000_000L);
        _writer.Write(_command.Length);
        _writer.Write(_command);
        _stream.Position = 1;
        _writer.Write((int)_stream.Length - 5);
        return _stream.ToArray();
    }

    [Benchmark]
    public byte[] Codec() => VexoMessageBuilder.Command().Write(PlatformCommand.ModelCommand)
        .Write(7L).Write(1_700_000_000_000L).Write(_command).BuildCopy();
}
