namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Walks into a guild that is open, or that already counts the player as a member.</summary>
public sealed class JoinOpenGuildCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public Guid GuildId;
    public GuildJoinReason Reason;

    public JoinOpenGuildCommand() { }

    public JoinOpenGuildCommand(PlayerModel player, Guid guildId, GuildJoinReason reason = GuildJoinReason.Unknown)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildId = guildId;
        Reason = reason;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        var ged = context.GetGed();
        // The guild of the first lessons comes before the right to join any other.
        if (!SocialHelpers.IsGuildJoinEnabled(player, ged) && (player.Checkpoints.IsPassed(Checkpoint.TutorialIntroCompleted) || !SocialHelpers.AreGuildsEnabled(player, ged)))
            return;
        player.ForceLeaveGuildId = Guid.Empty;
        player.GuildJoinRequests.Remove(GuildId);
        context.PublishCommand(GuildId, new JoinOpenGuildSharedCommand
        {
            GuildId = GuildId,
            MaxMembers = ged.GetConfig<int>("Guild.MemberCap"),
            Player = Player,
            BannedFromGuilds = player.BannedFromGuilds,
            JoinTime = context.Time,
            Reason = Reason,
        });
        context.AnalyticsManager.Analytics.RecordField("GuildId", GuildId);
    }
}
