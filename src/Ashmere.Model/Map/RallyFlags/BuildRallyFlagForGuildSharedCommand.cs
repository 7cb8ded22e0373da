/*
 * Adds the published flag to the guild, or does nothing if there is no guild or the sender isn't a
 * member. Forgotten flags are removed first, then the new one gets its owner and id, and a trusted
 * command carries it on to be reported.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Takes a flag into the guild, in place of one that is long over.</summary>
public sealed class BuildRallyFlagForGuildSharedCommand : SharedCommand
{
    public RallyFlagModel RallyFlag = null!;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(BuildRallyFlagForGuildSharedCommand)) is not { } guild
            || !guild.HasMember(context.SenderId))
            return;
        // The second argument gives the time at which a flag ends; it is judged by the start of
        // the new flag, not by a clock.
        foreach (var forgotten in Aside.FindForgotten(guild.RallyFlags, flag => flag.RallyFlagStartedTime + flag.RallyFlagLifeTime, RallyFlag.RallyFlagStartedTime))
            guild.RemoveRallyFlag(forgotten.Id);
        RallyFlag.OwnerId = context.SenderId;
        // Has to be set before the trusted command is sent, which reports this id.
        RallyFlag.Id = guild.GetNextRallyFlagId();
        guild.AddRallyFlag(RallyFlag);
        context.SendTrustedCommand(new BuildRallyFlagForGuildTrustedCommand { RallyFlag = RallyFlag }, false);
    }
}
