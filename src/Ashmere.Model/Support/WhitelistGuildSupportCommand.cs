namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Lets the player's guild be found and take new members again.</summary>
public sealed class WhitelistGuildSupportCommand : PlayerSupportCommand
{
    public override void Execute(ModelCommandContext context) =>
        PublishToGuild(context, new WhitelistGuildSharedCommand());
}
