namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Makes the board that the guild asked for. The player's game then offers it to the guild.</summary>
public sealed class CreateQuestBoardTrustedCommand : TrustedCommand, IReadOnlyModelCommand
{
    public int Tier;
    public Guid GuildId;

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        var schedule = QuestBoardModel.GetCurrentCompetitionScheduleFromGed(ged, context.Time, false)!;
        var board = QuestBoardModel.CreateCompetitionBoard(Tier, QuestHelpers.GetClampedTier(Tier, ged, context.Time), schedule, ged);
        board.GuildId = GuildId;
        board.AddParticipant(context.PublicId);
        context.CreateSharedModel(board);
    }
}
