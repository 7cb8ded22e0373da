namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Tells the player who may come back, and the members.</summary>
public sealed class UnbanPlayerFromGuildTrustedCommand : TrustedCommand, IReadOnlyModelCommand
{
    public Guid TargetInboxId;
    public Guid GuildId;
    public Guid ChatBrokerId;
    public string? Message;
    public Guid TargetId;

    public override void Execute(ModelCommandContext context)
    {
        context.PublishCommand(TargetInboxId, new AddGuildUnbanNotificationSharedCommand(TargetId, GuildId, context.Time));
        context.PublishCommand(TargetInboxId, new AddGuildUnbanSharedCommand(TargetId, GuildId));
        context.PublishMessage(ChatBrokerId, new ChatSharedMessage { Message = Message, Time = context.Time });
    }
}
