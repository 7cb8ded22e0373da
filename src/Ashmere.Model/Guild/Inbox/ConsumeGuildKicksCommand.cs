namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player takes note of kicks, and remembers the guilds that don't want him back.</summary>
public sealed class ConsumeGuildKicksCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public List<InboxModel.GuildKick>? KickedFromGuilds;

    public ConsumeGuildKicksCommand() { }

    public ConsumeGuildKicksCommand(PlayerModel player, List<InboxModel.GuildKick>? kickedFromGuilds)
    {
        Player = new ModelRef<PlayerModel>(player);
        KickedFromGuilds = kickedFromGuilds;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (!SocialHelpers.AreGuildsEnabled(player, context.GetGed()))
            return;
        foreach (var kick in KickedFromGuilds ?? [])
            if (kick.Permanent && !player.BannedFromGuilds.Contains(kick.GuildId))
                player.BannedFromGuilds.Add(kick.GuildId);
        context.PublishCommand(player.InboxId, new ConsumeGuildKicksSharedCommand { Time = context.Time });
    }
}
