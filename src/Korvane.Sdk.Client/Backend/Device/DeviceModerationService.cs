namespace Korvane.Sdk.ModelFramework;

using Vexo.Sdk;
using Vexo.Sdk.Communication;

/// <summary>Without a backend nobody else reads what the player writes, so every name and text passes.</summary>
public sealed class DeviceModerationService(AnswerDelegate answer) : IModerationService
{
    public void CheckValue(ModerationValueType type, string value, string? language, long requestId) =>
        answer(PlatformCommand.ModerationResponse, message =>
        {
            message.Write(requestId).Write((byte)type).Write((byte)ModerationStatus.Pass);
            if (type == ModerationValueType.Text)
                message.Write(value);
        });
}
