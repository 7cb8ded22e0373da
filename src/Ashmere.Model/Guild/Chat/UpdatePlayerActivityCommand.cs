namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>A member is here.</summary>
public sealed class UpdatePlayerActivityCommand : SharedCommand
{
    public long Time;

    /// <summary>What a new member tells the others.</summary>
    public string? JoinMessage;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (!guild.HasMember(context.SenderId))
            return;
        guild.SetLastActiveTimeForPlayer(context.SenderId, Time);
        if (!string.IsNullOrEmpty(JoinMessage))
            context.PublishMessage(guild.ChatBrokerId, new JoinLeaveChatSharedMessage { Message = JoinMessage, Time = Time });
    }
}
