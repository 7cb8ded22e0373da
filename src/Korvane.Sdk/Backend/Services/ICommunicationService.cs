namespace Vexo.Sdk;

public interface ICommunicationService
{
    /// <summary>Sends a push notification at the given time in Unix seconds; 0 sends it at once.</summary>
    void SendPush(string message, string androidTitle, int iosBadgeNumber, List<Guid> publicIds, long scheduledTimeEpochSeconds);

    void CancelPush(List<string> scheduledNotificationIds);
}
