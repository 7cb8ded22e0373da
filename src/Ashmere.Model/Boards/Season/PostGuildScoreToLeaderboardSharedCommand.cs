namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Tells the season's leaderboard the guild's whole score.</summary>
public sealed class PostGuildScoreToLeaderboardSharedCommand : SharedCommand
{
    public long Time;

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (!guild.HasMember(context.SenderId) || guild.Score == 0)
            return;
        var last = guild.LatestGlobalLeaderboardUpdate ??= new LeaderboardUpdate();
        var leaderboardId = QuestHelpers.GetGlobalLeaderboardId(guild.CurrentSeasonId);
        if (last.Time >= Time
            || (last.LeaderboardId == leaderboardId && last.Score >= guild.Score))
            return;
        context.VexoContext.LeaderboardService.ReplaceWhenGreater(leaderboardId, context.SharedModelId.ToString(), guild.Score);
        last.LeaderboardId = leaderboardId;
        last.Score = guild.Score;
        last.Time = Time;
    }
}
