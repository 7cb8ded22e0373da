/*
 * Describes a new session in parts, of which Connection and Services may be null.
 */
namespace Vexo.Sdk;

public interface ICreateSessionContext
{
    IdentificationDescriptor Identification { get; }

    HostingDescriptor Hosting { get; }

    ConnectionDescriptor? Connection { get; }

    IServiceProvider? Services { get; }
}
