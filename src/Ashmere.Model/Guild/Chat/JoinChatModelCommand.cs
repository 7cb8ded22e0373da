namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Says hello in the chat of the player's new guild.</summary>
public sealed class JoinChatModelCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <inheritdoc cref="ChatModelCommand.Guid"/>
    public Guid Guid;

    public string JoinMessage = "";

    public JoinChatModelCommand() { }

    public JoinChatModelCommand(PlayerModel player, Guid guid, string joinMessage)
    {
        Player = new ModelRef<PlayerModel>(player);
        Guid = guid;
        JoinMessage = joinMessage;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!SocialHelpers.AreGuildsEnabled(player, context.GetGed()))
            return;
        context.PublishCommand(
            player.GuildId, new UpdatePlayerActivityCommand { Time = context.Time, JoinMessage = JoinMessage });
        context.AnalyticsManager.Analytics.RecordField("chat_message", JoinMessage);
        player.LastChatMessageTimestamp = context.Time;
    }
}
