namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Lets the guild be found and take new members again.</summary>
public sealed class WhitelistGuildSharedCommand : ISharedCommand
{
    public void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(WhitelistGuildSharedCommand)) is not { } guild)
            return;
        guild.IsBlacklisted = false;
        guild.PublishDiscovery(context);
    }
}
