namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Offers the guild a chat, which it takes if it has none.</summary>
public sealed class SetGuildChatCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid GuildId;
    public Guid ChatBrokerId;
    public ModelRef<PlayerModel> Player = null!;

    public SetGuildChatCommand() { }

    public SetGuildChatCommand(PlayerModel player, Guid guildId, Guid chatBrokerId)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
        ChatBrokerId = chatBrokerId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        if (SocialHelpers.AreGuildsEnabled(Player.Ref, context.GetGed()))
            context.PublishCommand(GuildId, new SetGuildChatSharedCommand { ChatBrokerId = ChatBrokerId });
    }
}
