namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

/// <summary>A numbered request as the pipeline keeps it until the backend acknowledges it.</summary>
public sealed class CommandWrapper
{
    public long Sequence { get; set; }

    /// <summary>3 for a model command, 0 for every other request.</summary>
    public ushort Type { get; set; }

    public long Time { get; set; }

    /// <summary>The complete message. It is sent again byte for byte when the session is resumed.</summary>
    public byte[] Payload { get; set; } = [];

    /// <summary>Reads the result that the acknowledgement carries.</summary>
    public Action<VexoMessageReader>? ResultCallback { get; set; }
}
