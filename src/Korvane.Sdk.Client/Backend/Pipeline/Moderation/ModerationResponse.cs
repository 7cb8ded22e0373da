namespace Korvane.Sdk.ModelFramework.Moderation;

using Vexo.Sdk;

/// <summary>The verdict on a name or text that a command gave to moderation.</summary>
public class ModerationResponse
{
    /// <summary>The id that the command chose for its request.</summary>
    public long RequestId { get; set; }

    public ModerationStatus Status { get; set; }

    public ModerationValueType Type { get; set; }
}
