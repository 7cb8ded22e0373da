namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;

/// <summary>The backend moderates when it executes the same commands, and sends its verdict.</summary>
public sealed class ClientModerationService : IModerationService
{
    public void CheckValue(ModerationValueType type, string value, string? language, long requestId)
    {
    }
}
