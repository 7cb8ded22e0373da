namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class SetGuildChatSharedCommand : SharedCommand
{
    public Guid ChatBrokerId;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(SetGuildChatSharedCommand)) is not { } guild || !guild.HasMember(context.SenderId))
            return;
        // Two members may come at the same moment, each with a chat.
        if (guild.ChatBrokerId == Guid.Empty && ChatBrokerId == SubscribeGuildChatSharedCommand.GetOwnChat(context.SharedModelId))
            guild.ChatBrokerId = ChatBrokerId;
        guild.PublishDiscovery(context);
    }
}
