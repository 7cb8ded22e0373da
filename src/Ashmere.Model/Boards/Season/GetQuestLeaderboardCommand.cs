namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class GetQuestLeaderboardCommand : ModelCommand, IReadOnlyModelCommand
{
    /// <summary>The leaderboard's.</summary>
    public string Id = "";

    public GetQuestLeaderboardCommand() { }

    public GetQuestLeaderboardCommand(string id) => Id = id;

    public override void Execute(ModelCommandContext context)
    {
        var length = context.GetGed().GetConfig<int>("GuildQuest.LeaderboardLength");
        if (!string.IsNullOrEmpty(Id))
            context.VexoContext.LeaderboardService.Get(Id, length);
    }
}
