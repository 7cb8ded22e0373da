namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player plays on this board from now on.</summary>
public sealed class SetGuildQuestCommand : ModelCommand
{
    public Guid GuildQuestId;
    public ModelRef<PlayerModel> Player = null!;

    public SetGuildQuestCommand() { }

    public SetGuildQuestCommand(PlayerModel player, Guid guildQuestId)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildQuestId = guildQuestId;
    }

    public override void Execute(ModelCommandContext context)
    {
        context.AnalyticsManager.TrackAnalytics = false;
        if (SocialHelpers.AreQuestBoardsEnabled(Player.Ref, context.GetGed()))
            Player.Ref.GuildQuestModelId = GuildQuestId;
    }
}
