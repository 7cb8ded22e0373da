/*
 * Removes a flag from the guild if the sender is a member and the guild's own copy has no time
 * left.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class RemoveRallyFlagFromGuildSharedCommand : SharedCommand
{
    public string RallyFlagId = "";
    public long Time;

    public override void Execute(SharedCommandContext context)
    {
        // An unknown id gives null, and null <= 0 is false, so asking again for a flag already
        // removed does nothing.
        if (context.GetModel<GuildModel>(nameof(RemoveRallyFlagFromGuildSharedCommand)) is { } guild
            && guild.HasMember(context.SenderId)
            && guild.RallyFlags.Find(flag => flag.Id == RallyFlagId)?.MillisecondsLeft(Time) <= 0)
            guild.RemoveRallyFlag(RallyFlagId);
    }
}
