namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

/// <summary>What the game learns when the client starts a session. The player's id follows once the session stands.</summary>
public sealed class CommandPipelineCreateSessionContext : ICreateSessionContext
{
    public IdentificationDescriptor Identification { get; set; } = new();

    public HostingDescriptor Hosting { get; set; } = new();

    public ConnectionDescriptor? Connection { get; set; }

    public IServiceProvider? Services { get; set; }
}
