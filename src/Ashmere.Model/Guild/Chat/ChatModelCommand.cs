/*
 * Passes a player's message on to the guild as a ChatSharedCommand, addressed by the GuildId of
 * the player model, then records it for analytics and stamps the player with the time of the
 * message.
 */
namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Says something in the chat of the player's guild.</summary>
public sealed class ChatModelCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>The chat, as the player's game knows it. The guild speaks in its own.</summary>
    public Guid Guid;

    public string Message = "";

    public ChatModelCommand() { }

    public ChatModelCommand(PlayerModel player, Guid guid, string message)
    {
        Player = new ModelRef<PlayerModel>(player);
        Guid = guid;
        Message = message;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        // Leaves before anything is published, recorded or stamped, so the message vanishes
        // without an error.
        if (!SocialHelpers.AreGuildsEnabled(player, ged))
            return;
        // Without the discoverable feature both registry limits are sent as 0 and the config is
        // not read; the message itself is published either way.
        var countsForSearch = FeatureUnlock.IsEnabled(player, ged, GameFeature.GuildDiscoverableValue);
        context.PublishCommand(player.GuildId, new ChatSharedCommand
        {
            Time = context.Time,
            ChatMessageRegistryLifespan = countsForSearch ? ged.GetConfig<long>("Guild.RecentChatMessages.Lifespan") : 0,
            ChatMessageRegistryCapacity = countsForSearch ? ged.GetConfig<int>("Guild.RecentChatMessages.Capacity") : 0,
            Message = Message,
        });
        context.AnalyticsManager.Analytics.RecordField("chat_message", Message);
        player.LastChatMessageTimestamp = context.Time;
    }
}
