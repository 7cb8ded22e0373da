namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class UpdateBannedMembersListSharedCommand : SharedCommand
{
    public int BannedMembersListCapacity;
    public List<Guid> BannedPlayerIds = [];

    public override void Execute(SharedCommandContext context)
    {
        var guild = (GuildModel)context.SharedModel;
        if (!guild.HasMember(context.SenderId))
            return;
        // The sender only says whom to look at. Whether somebody was banned, and not forgiven since, the guild knows itself.
        foreach (var id in guild.FilterAlreadyOnCurrentBannedMembersList(guild.GetListOfRecentlyBannedMembers()))
            if (BannedPlayerIds.Contains(id))
                guild.AddBannedMember(id, guild.GetBanTime(id), BannedMembersListCapacity);
    }
}
