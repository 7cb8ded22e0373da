namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk.Communication;

/// <summary>The request to execute a model command on the backend too.</summary>
public sealed class CommandBuilder(long sequenceNumber, long time, byte[] commandPayload)
    : CommandPipelineBuilderBase(sequenceNumber, time)
{
    /// <summary>The command as typed JSON.</summary>
    public byte[] CommandPayload { get; set; } = commandPayload;

    public override void Build(CommandWrapper wrapper)
    {
        wrapper.Payload = Start(PlatformCommand.ModelCommand).Write(CommandPayload).BuildCopy();
        wrapper.Type = (ushort)PlatformCommand.ModelCommand;
    }
}
