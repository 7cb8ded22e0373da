namespace Ashmere.Model;

/// <summary>A line of the guild's chat.</summary>
public class ChatSharedMessage : SharedMessageWithTime
{
    public string? Message;
}
