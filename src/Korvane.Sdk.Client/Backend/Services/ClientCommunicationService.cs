namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

/// <summary>The backend sends the push notifications when it executes the same commands.</summary>
public sealed class ClientCommunicationService : ICommunicationService
{
    public void SendPush(string message, string androidTitle, int iosBadgeNumber, List<Guid> publicIds, long scheduledTimeEpochSeconds)
    {
    }

    public void CancelPush(List<string> scheduledNotificationIds)
    {
    }
}
