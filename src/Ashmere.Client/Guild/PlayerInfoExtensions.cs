namespace Ashmere.Client.Services;

public static class PlayerInfoExtensions
{
    /// <summary>Who several players are and which guilds they belong to, in the order of their ids; null for whoever has none.</summary>
    public static void GetPlayerAndGuildInfos(
        this PlayerInfoController players, Guid[] playerIds, GuildController guilds, Action<PortraitInfo[], PlayerInfoDiscovery[], GuildDiscovery?[]> callback) =>
        players.GetPlayerInfos(playerIds, (portraits, infos) =>
            guilds.GetGuildInfosById([.. infos.Select(info => info.GuildId)], (guildInfos, _) => callback(portraits, infos, guildInfos)));
}
