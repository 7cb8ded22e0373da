namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Keeps what the player's own screens show of the guild in step with it.</summary>
public sealed class UpdateGuildDataForPlayerCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;
    public string GuildName = "";
    public string GuildTag = "";
    public GuildRank GuildRank;

    public UpdateGuildDataForPlayerCommand() { }

    public UpdateGuildDataForPlayerCommand(PlayerModel player, string guildName, string guildTag, GuildRank guildRank)
    {
        Player = new ModelRef<PlayerModel>(player);
        GuildName = guildName;
        GuildTag = guildTag;
        GuildRank = guildRank;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        player.GuildName = GuildName;
        player.GuildTag = GuildTag;
        player.GuildRank = GuildRank;
    }
}
