namespace Ashmere.Model;

/// <summary>Somebody came or went.</summary>
public sealed class JoinLeaveChatSharedMessage : ChatSharedMessage;
