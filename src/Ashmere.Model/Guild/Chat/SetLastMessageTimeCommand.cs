namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player has read the chat up to here.</summary>
public sealed class SetLastMessageTimeCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public long Timestamp;

    public SetLastMessageTimeCommand() { }

    public SetLastMessageTimeCommand(PlayerModel player, long timestamp)
    {
        Player = new ModelRef<PlayerModel>(player);
        Timestamp = timestamp;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        Player.Ref.LastChatMessageTimestamp = Timestamp;
    }
}
