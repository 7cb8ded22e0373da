namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class SetGuildRankSharedCommand : SharedCommand
{
    public Guid TargetId;
    public bool IsPromotion;
    public List<Content.GuildRank> GuildRanks = [];

    public override void Execute(SharedCommandContext context)
    {
        var action = IsPromotion ? GuildRankAction.Promote : GuildRankAction.Demote;
        if (context.GetModel<GuildModel>(nameof(SetGuildRankSharedCommand)) is not { } guild
            || !guild.IsActionAllowed(context.SenderId, TargetId, action, GuildRanks))
            return;
        // A leader can only be followed, or nobody would lead.
        var rank = guild.GetRank(TargetId);
        if (IsPromotion && rank == GuildRank.CoLeader && guild.IsLeader(context.SenderId))
        {
            guild.SetRank(TargetId, GuildRank.Leader);
            guild.SetRank(context.SenderId, GuildRank.CoLeader);
        }
        else if (IsPromotion && rank <= GuildRank.Elder)
            guild.SetRank(TargetId, rank + 1);
        else if (!IsPromotion && rank is > GuildRank.Member and < GuildRank.Leader)
            guild.SetRank(TargetId, rank - 1);
        guild.PublishDiscovery(context);
    }
}
