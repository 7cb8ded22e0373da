namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Tells the removed player, and the others.</summary>
public sealed class KickSuccesfulCommand : TrustedCommand, IReadOnlyModelCommand
{
    public Guid TargetInboxId;
    public Guid GuildId;
    public Guid ChatBrokerId;
    public string? Message;
    public bool Permanent;
    public Guid TargetId;

    public override void Execute(ModelCommandContext context)
    {
        context.PublishCommand(TargetInboxId, new AddGuildKickSharedCommand(TargetId, GuildId, Permanent));
        context.PublishCommand(TargetInboxId, new AddGuildKickNotificationSharedCommand(TargetId, GuildId, context.Time, Permanent));
        context.PublishMessage(ChatBrokerId, new ChatSharedMessage { Message = Message, Time = context.Time });
    }
}
