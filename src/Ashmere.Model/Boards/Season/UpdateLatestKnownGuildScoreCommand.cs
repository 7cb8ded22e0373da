namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Kept for older games.</summary>
public sealed class UpdateLatestKnownGuildScoreCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public int GuildCurrentScore;
    public string? LeaderboardId;

    public override void Execute(ModelCommandContext context) => context.AnalyticsManager.TrackAnalytics = false;
}
