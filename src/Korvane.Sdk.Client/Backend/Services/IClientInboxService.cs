namespace Korvane.Sdk.ModelFramework;

public interface IClientInboxService
{
    /// <summary>Keeps what the backend delivered until a command takes it.</summary>
    void StorePayload(byte[] payload);
}
