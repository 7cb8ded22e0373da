namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player's game has acted on a guild's answer.</summary>
public sealed class ProcessGuildResponseCommand : InboxCommand
{
    public Guid GuildId;

    /// <summary>Kept for older games. The answer is in the player's own inbox, whatever stands here.</summary>
    public Guid InboxId;

    public ProcessGuildResponseCommand() { }

    public ProcessGuildResponseCommand(PlayerModel player, Guid guildId)
        : base(player)
    {
        GuildId = guildId;
        InboxId = player.InboxId;
    }

    protected override SharedCommand CreateSharedCommand() => new ProcessGuildResponseSharedCommand { GuildId = GuildId };
}
