/*
 * Asks the guild to take the sender of the command off the flag's visitors; without a guild model
 * nothing happens.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class LeaveRallyFlagLocationSharedCommand : SharedCommand
{
    public Guid PlayerId;
    public string RallyFlagId = "";

    public override void Execute(SharedCommandContext context) =>
        context.GetModel<GuildModel>(nameof(LeaveRallyFlagLocationSharedCommand))
            ?.RemoveVisitorFromRallyFlag(RallyFlagId, context.SenderId);
}
