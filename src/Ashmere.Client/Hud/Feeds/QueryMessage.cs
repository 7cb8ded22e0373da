namespace Ashmere.UX;

/// <summary>A question with two answers.</summary>
public sealed class QueryMessage : DefaultMessage
{
    public required UiButton AcceptButton { get; set; }
    public required UiButton CancelButton { get; set; }
}
