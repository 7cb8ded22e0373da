/*
 * Carries the status of an availability check, as a value and in the message.
 */
namespace Ashmere.Client.Services;

public sealed class GooglePlayServicesUnavailableException(GooglePlayServicesUtility.ConnectionResult status)
    : Exception($"Google Play services: {status}")
{
    public GooglePlayServicesUtility.ConnectionResult Status { get; } = status;
}
