/*
 * Serves as base for DiscoveryException; SdkSerializerException derives from Exception, so
 * catching this misses it.
 */
namespace Vexo.Sdk;

public class SdkException : Exception
{
    public SdkException()
    {
    }

    public SdkException(string message)
        : base(message)
    {
    }

    public SdkException(string message, Exception innerException)
        : base(message, innerException)
    {
    }
}
