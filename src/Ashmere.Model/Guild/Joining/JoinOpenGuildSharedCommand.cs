namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The guild takes the sender in, if it is open to him.</summary>
public sealed class JoinOpenGuildSharedCommand : SharedCommand
{
    public Guid GuildId;
    public int MaxMembers;
    public ModelRef<PlayerModel> Player = null!;
    public Guid PlayerInboxId;

    /// <summary>As the player knows it. The guild has a list of its own.</summary>
    public List<Guid> BannedFromGuilds = [];

    public long JoinTime;
    public GuildJoinReason Reason;

    public override void Execute(SharedCommandContext context)
    {
        var log = context.VexoContext.LoggingService;
        log.Debug(() => $"Executing {nameof(JoinOpenGuildSharedCommand)}");
        if (context.GetModel<GuildModel>(nameof(JoinOpenGuildSharedCommand)) is not { } guild)
            return;
        // The player's own model has forgotten it too.
        guild.RemoveJoinRequest(context.SenderId);
        if (BannedFromGuilds.Contains(GuildId) || guild.IsBanned(context.SenderId))
        {
            log.Error(() => "Trying to join a guild the player is banned from");
            return;
        }

        if (!guild.HasMember(context.SenderId))
        {
            // The founder and whoever was accepted are members by now. All others need an open door.
            if (!guild.OpenForAll)
                return;
            if (guild.Members.Count >= MaxMembers)
            {
                context.SendTrustedCommand(new GuildFullCommand { GuildId = GuildId, Player = Player }, false);
                return;
            }
            guild.AddMember(context.SenderId, GuildRank.Member, JoinTime);
        }

        guild.PublishDiscovery(context);
        context.SendTrustedCommand(
            new JoinOpenGuildSuccessfulCommand
            {
                GuildId = context.SharedModelId,
                GuildQuestId = guild.GuildQuestBoardForCurrentTier,
                QuestStartedTime = guild.GuildQuestStartedTime,
                QuestTierLevel = guild.SanitizedGuildQuestTierLevel,
                Reason = Reason,
                Player = Player,
            },
            false);
    }
}
