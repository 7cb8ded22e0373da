namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.ModelFramework;

/// <summary>Reads leaderboards of tournaments, as far as the player may see them.</summary>
public sealed class TournamentLeaderboardRequestCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public TournamentLeaderboardRequestItem[] Items = null!;

    private readonly SortedSet<string> _refused = new(StringComparer.Ordinal);

    public TournamentLeaderboardRequestCommand() { }

    public TournamentLeaderboardRequestCommand(PlayerModel player, TournamentLeaderboardRequestItem[] items)
    {
        Player = new ModelRef<PlayerModel>(player);
        Items = items;
    }

    public override void Execute(ModelCommandContext context)
    {
        _refused.Clear();
        foreach (var item in Items ?? [])
        {
            if (TournamentParser.TryParseLeaderboardId(item.Id, out var path)
                && Player.Ref.Tournament.CanRequestLeaderboard(context.GetGed().TournamentLookup, path, context.Time))
                context.VexoContext.LeaderboardService.Get(item.Id!, item.Capacity);
            else
                _refused.Add(item.Id ?? "");
        }
    }

    /// <summary>Whether the last execution refused that leaderboard.</summary>
    public bool HasFailed(string leaderboardId) => _refused.Contains(leaderboardId);
}
