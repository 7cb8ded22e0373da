/*
 * Groups discovery failures under one type, so one catch also covers
 * DiscoverableConflictException, and SdkException covers both.
 */
namespace Vexo.Sdk;

public class DiscoveryException : SdkException
{
    public DiscoveryException()
    {
    }

    public DiscoveryException(string message)
        : base(message)
    {
    }

    public DiscoveryException(string message, Exception innerException)
        : base(message, innerException)
    {
    }
}
