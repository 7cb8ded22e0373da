namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Enters the chat of the player's guild.</summary>
public sealed class SubscribeGuildChatCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid GuildId;
    public ModelRef<PlayerModel> Player = null!;

    public SubscribeGuildChatCommand() { }

    public SubscribeGuildChatCommand(PlayerModel player, Guid guildId)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
    }

    public override void Execute(ModelCommandContext context)
    {
        if (SocialHelpers.AreGuildsEnabled(Player.Ref, context.GetGed()))
            context.PublishCommand(GuildId, new SubscribeGuildChatSharedCommand { Time = context.Time });
    }
}
