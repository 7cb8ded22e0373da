namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>A numbered request before it is a message: filters may still read and change it.</summary>
public abstract class CommandPipelineBuilderBase(long sequenceNumber, long time)
{
    public long SequenceNumber { get; set; } = sequenceNumber;

    public long Time { get; set; } = time;

    public CommandWrapper Build()
    {
        var wrapper = new CommandWrapper { Sequence = SequenceNumber, Time = Time };
        Build(wrapper);
        return wrapper;
    }

    /// <summary>Writes the message into the wrapper.</summary>
    public abstract void Build(CommandWrapper wrapper);

    /// <summary>Begins the message with the three fields that every numbered request has.</summary>
    protected VexoMessageBuilder Start(PlatformCommand kind) =>
        VexoMessageBuilder.Command().Write(kind).Write(SequenceNumber).Write(Time);
}
