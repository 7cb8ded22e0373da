namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class BuildRallyFlagForGuildSharedCommand : SharedCommand
{
    public RallyFlagModel RallyFlag = null!;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(BuildRallyFlagForGuildSharedCommand)) is not { } guild
            || !guild.HasMember(context.SenderId))
            return;
        RallyFlag.OwnerId = context.SenderId;
        RallyFlag.Id = guild.GetNextRallyFlagId();
        guild.AddRallyFlag(RallyFlag);
        context.SendTrustedCommand(new BuildRallyFlagForGuildTrustedCommand { RallyFlag = RallyFlag }, false);
    }
}
