namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>An officer lets banned players come back.</summary>
public sealed class UnbanPlayersFromGuildCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<UnbanPlayerData> PlayersToUnbanDatas = [];

    public UnbanPlayersFromGuildCommand() { }

    public UnbanPlayersFromGuildCommand(PlayerModel player, List<UnbanPlayerData> playersToUnbanDatas)
    {
        Player = new ModelRef<PlayerModel>(player);
        PlayersToUnbanDatas = playersToUnbanDatas;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        if (!SocialHelpers.IsGuildUnbanningEnabled(player, ged))
            return;
        context.PublishCommand(player.GuildId, new UnbanPlayerFromGuildSharedCommand
        {
            PlayersToUnbanDatas = PlayersToUnbanDatas,
            GuildRanks = ged.GuildRank!,
            UnbannedMembersListCapacity = ged.GetConfig<int>("Guild.BannedMemberRemovals.Capacity"),
        });
        context.AnalyticsManager.Analytics.RecordField("unbanned_players", PlayersToUnbanDatas.Count);
    }
}
