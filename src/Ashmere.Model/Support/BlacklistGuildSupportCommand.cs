namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Keeps the player's guild out of the search and from taking new members.</summary>
public sealed class BlacklistGuildSupportCommand : PlayerSupportCommand
{
    public override void Execute(ModelCommandContext context) =>
        PublishToGuild(context, new BlacklistGuildSharedCommand());
}
