/*
 * Carries the client's version, which stays null until someone sets it.
 */
namespace Vexo.Sdk;

public sealed class ConnectionDescriptor
{
    public string? ClientVersion { get; set; }
}
