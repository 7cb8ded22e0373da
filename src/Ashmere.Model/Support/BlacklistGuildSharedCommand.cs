namespace Ashmere.Model.SupportCommands;

using Korvane.Sdk.ModelFramework;

/// <summary>Keeps the guild out of the search and from taking new members.</summary>
public sealed class BlacklistGuildSharedCommand : ISharedCommand
{
    public void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(BlacklistGuildSharedCommand)) is not { } guild)
            return;
        guild.IsBlacklisted = true;
        guild.PublishDiscovery(context);
    }
}
