namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class UnbanPlayerFromGuildSharedCommand : SharedCommand
{
    public List<UnbanPlayerData> PlayersToUnbanDatas = [];
    public List<Content.GuildRank> GuildRanks = [];
    public int UnbannedMembersListCapacity;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>("UnbanGuildMemberSharedCommand") is not { } guild)
            return;
        var allowed = PlayersToUnbanDatas.FindAll(
            data => guild.IsActionAllowed(context.SenderId, data.PlayerId, GuildRankAction.Unban, GuildRanks));
        foreach (var data in allowed)
        {
            guild.UnbanMember(data.PlayerId, UnbannedMembersListCapacity);
            context.SendTrustedCommand(
                new UnbanPlayerFromGuildTrustedCommand
                {
                    TargetInboxId = data.PlayerInboxId,
                    GuildId = context.SharedModelId,
                    ChatBrokerId = guild.ChatBrokerId,
                    Message = data.UnbanMessage,
                    TargetId = data.PlayerId,
                },
                false);
        }

        if (allowed.Count > 0)
            guild.PublishDiscovery(context);
    }
}
