namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Makes the tutorial's board, on which scripted members have begun.</summary>
public sealed class CreateTutorialQuestBoardCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public CreateTutorialQuestBoardCommand() { }

    public CreateTutorialQuestBoardCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.AreQuestBoardsEnabled(player, ged) || !player.StoryProgress.HasOngoingTutorial() || player.GuildId == Guid.Empty)
            return;
        var schedule = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(ged, context.Time, true)!;
        var details = ged.All<TutorialGuildDetails>()[0];
        var boardIndex = details.ActiveTutorialBoardStack;
        var board = QuestBoardModel.CreateTutorialCompetitionBoard(details.ActiveTutorialBoardTier, boardIndex, schedule, ged);
        var members = ged.All<TutorialGuildMembers>();
        foreach (var member in members)
            board.AddParticipant(Guid.Parse(member.PlayerId));
        board.AddParticipant(context.PublicId);
        var self = board.GetParticipantById(context.PublicId)!;
        foreach (var square in ged.All<TutorialQuestBoardStatus>())
            if (!string.IsNullOrEmpty(square.AssignedHeroId) && members.FirstOrDefault(member => member.Id == square.AssignedHeroId) is { } member)
                board.CompleteTutorialQuestBoardStatus(
                    Guid.Parse(member.PlayerId), square.ColumnId, square.RowId, self, context.Time, boardIndex);
        context.CreateSharedModel(board);
        context.PublishCommand(player.GuildId, new SetTutorialGuildQuestStartedTimeSharedCommand { StartTime = schedule.StartTime });
    }
}
