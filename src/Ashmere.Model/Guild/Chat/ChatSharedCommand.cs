namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>A member says something. Only the guild knows who may.</summary>
public sealed class ChatSharedCommand : SharedCommand
{
    public long Time;

    /// <summary>With the next field: 0 when the message doesn't count for the guild's place in search.</summary>
    public long ChatMessageRegistryLifespan;

    public int ChatMessageRegistryCapacity;
    public string? Message;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (!guild.HasMember(context.SenderId))
            return;
        guild.OnChatMessageReceived(context.SenderId, Time, ChatMessageRegistryLifespan, ChatMessageRegistryCapacity);
        context.PublishMessage(guild.ChatBrokerId, new ChatSharedMessage { Message = Message, Time = Time });
    }
}
