namespace Vexo.Sdk;

public interface IModerationService
{
    /// <summary>Asks for a text to be checked. The verdict comes back later under the same request id.</summary>
    void CheckValue(ModerationValueType type, string value, string? language, long requestId);
}
