namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class RefreshBoardScoreToGuildSharedCommand : SharedCommand
{
    public Guid BoardId;
    public int Score;
    public long Time;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        guild.SetLastActiveTimeForPlayer(context.SenderId, Time);
        foreach (var board in guild.GuildQuestTierBoards.Where(board => board.BoardSharedModelId == BoardId))
            board.AccumulatedScore = Score;
    }
}
