namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>A new week has begun: asks the guild to begin it too.</summary>
public sealed class CheckQuestBoardCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>With the next field: the guild's, as the player's game knows them.</summary>
    public string? SeasonId;

    public int GuildCurrentTier;

    public CheckQuestBoardCommand() { }

    public CheckQuestBoardCommand(PlayerModel player, GuildModel guild)
    {
        Player = new ModelRef<PlayerModel>(player);
        SeasonId = guild.CurrentSeasonId;
        GuildCurrentTier = guild.SanitizedGuildQuestTierLevel;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        context.AnalyticsManager.TrackAnalytics = false;
        if (!SocialHelpers.AreQuestBoardsEnabled(player, ged))
            return;
        if (player.GuildId == Guid.Empty)
        {
            context.VexoContext.LoggingService.Error(() => $"CreateQuestBoardCommand: Public id: {context.PublicId} Guild id is empty");
            return;
        }

        context.PublishCommand(player.GuildId, CheckQuestBoardSharedCommand.Create(SeasonId, GuildCurrentTier, ged, context.Time));
    }
}
