/*
 * Lets the guild decide on a visit by its own list of flags: a member is added to the visitors of
 * a running flag, and anyone else gets a refusal that undoes the move.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

public sealed class MoveToRallyFlagLocationSharedCommand : SharedCommand
{
    public Guid PlayerId;
    public string RallyFlagId = "";
    /// <summary>
    /// The flag is measured against this moment. With 0 left it still counts; a missing flag gives
    /// null, which fails the comparison and is refused like one that is over.
    /// </summary>
    public long Time;
    public ModelRef<PlayerModel> Player = null!;

    public override void Execute(SharedCommandContext context)
    {
        if (context.GetModel<GuildModel>(nameof(MoveToRallyFlagLocationSharedCommand)) is not { } guild)
            return;
        // The player's game may think of a flag that isn't there, or not any more.
        if (guild.HasMember(context.SenderId) && guild.RallyFlags.Find(flag => flag.Id == RallyFlagId)?.MillisecondsLeft(Time) >= 0)
            guild.AddVisitorForRallyFlag(RallyFlagId, context.SenderId);
        else
            context.SendTrustedCommand(new RefuseRallyFlagLocationTrustedCommand { Player = Player, RallyFlagId = RallyFlagId }, false);
    }
}
