/*
 * Signals a conflict as a special case of DiscoveryException, so a catch for it must come before
 * the general one.
 */
namespace Vexo.Sdk;

public class DiscoverableConflictException : DiscoveryException
{
    public DiscoverableConflictException()
    {
    }

    public DiscoverableConflictException(string message)
        : base(message)
    {
    }

    public DiscoverableConflictException(string message, Exception innerException)
        : base(message, innerException)
    {
    }
}
