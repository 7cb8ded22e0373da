namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks the guild for a board, if it has none for its tier.</summary>
public sealed class CreateQuestBoardCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public CreateQuestBoardCommand() { }

    public CreateQuestBoardCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (SocialHelpers.AreQuestBoardsEnabled(player, ged) && player.GuildId != Guid.Empty)
            context.PublishCommand(player.GuildId, new VerifyGuildTierCreateBoardSharedCommand
            {
                QuestStartTime = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(ged, context.Time, false)!.StartTime,
            });
    }
}
