namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Asks the game to leave the player's guild.</summary>
public sealed class ForceLeaveGuildSupportCommand : PlayerSupportCommand
{
    public override void Execute(ModelCommandContext context)
    {
        if (Player.Ref.GuildId != Guid.Empty)
            Player.Ref.ForceLeaveGuildId = Player.Ref.GuildId;
    }
}
