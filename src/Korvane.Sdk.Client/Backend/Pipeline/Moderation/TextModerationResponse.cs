namespace Korvane.Sdk.ModelFramework.Moderation;

public sealed class TextModerationResponse : ModerationResponse
{
    /// <summary>The text as the backend returned it, which may be a cleaned one.</summary>
    public string ModeratedText { get; set; } = "";
}
