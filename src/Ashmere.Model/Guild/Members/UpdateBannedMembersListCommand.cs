namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes bans over into the guild's list of them, which older bans are missing from.</summary>
public sealed class UpdateBannedMembersListCommand : ModelCommand, IReadOnlyModelCommand
{
    public Guid GuildId;
    public ModelRef<PlayerModel> Player = null!;
    public List<Guid> BannedPlayerIds = [];

    public UpdateBannedMembersListCommand() { }

    public UpdateBannedMembersListCommand(PlayerModel player, Guid guildId, List<Guid> bannedPlayerIds)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
        BannedPlayerIds = bannedPlayerIds;
    }

    public override void Execute(ModelCommandContext context)
    {
        var ged = context.GetGed();
        if (SocialHelpers.IsGuildUnbanningEnabled(Player.Ref, ged))
            context.PublishCommand(GuildId, new UpdateBannedMembersListSharedCommand
            {
                BannedMembersListCapacity = ged.GetConfig<int>("Guild.BannedMemberRemovals.Capacity"),
                BannedPlayerIds = BannedPlayerIds,
            });
    }
}
