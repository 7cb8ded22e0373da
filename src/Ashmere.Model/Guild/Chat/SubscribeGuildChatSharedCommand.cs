namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class SubscribeGuildChatSharedCommand : SharedCommand
{
    /// <summary>Tells the new chat from everything else that the game may have asked for.</summary>
    public const long RequestId = 1001;

    public long Time;

    /// <summary>Nobody can pass off another guild's chat as this one's.</summary>
    internal static Guid GetOwnChat(Guid guildId) => guildId.Derive(RequestId);

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (!guild.HasMember(context.SenderId))
            return;
        guild.SetLastActiveTimeForPlayer(context.SenderId, Time);
        if (guild.ChatBrokerId == Guid.Empty)
            context.CreateAndSubscribeBroker(GetOwnChat(context.SharedModelId), RequestId);
        else
            context.SubscribeBroker(guild.ChatBrokerId);
        GuildHelpers.ProcessHotfixes(guild, context);
    }
}
