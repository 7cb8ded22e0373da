namespace Ashmere.Model;

/// <summary>Something that each reader's game puts into words itself.</summary>
public sealed class SystemChatSharedMessage : SharedMessageWithTime
{
    public string MessageType = "";
    public OrderedDictionary<string, string> Data = [];
}
