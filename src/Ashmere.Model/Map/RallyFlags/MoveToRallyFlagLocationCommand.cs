/*
 * Starts a visit in two steps. The checks here use the player's copy of the flag, and the player
 * is moved at once. The guild then looks at its own flags in MoveToRallyFlagLocationSharedCommand,
 * and if it refuses, RefuseRallyFlagLocationTrustedCommand clears the id again.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>The player plays at a flag of the guild from now on.</summary>
public sealed class MoveToRallyFlagLocationCommand : ModelCommand
{
    /// <summary>Kept for older games.</summary>
    public Guid PlayerId;

    public ModelRef<PlayerModel> Player = null!;

    /// <summary>As the player's game knows it.</summary>
    public RallyFlagModel RallyFlag = null!;

    public MoveToRallyFlagLocationCommand() { }

    public MoveToRallyFlagLocationCommand(PlayerModel player, RallyFlagModel rallyFlag)
    {
        Player = new ModelRef<PlayerModel>(player);
        RallyFlag = rallyFlag;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        if (player.GuildId == Guid.Empty)
            throw new InvalidOperationException(
                $"Player has to belong to guild in order to access guilds rally flag ({RallyFlag.Id})!");
        if (player.GuildId != RallyFlag.GuildId)
            throw new InvalidOperationException(
                $"Player has to belong to the guild that owns the rally flag ({RallyFlag.Id}) in order to access is!");
        // The last millisecond still counts: a flag started at 1000 with a life time of 500 can be
        // entered at 1500, with 0 left, but not at 1501.
        if (RallyFlag.MillisecondsLeft(context.Time) < 0)
            throw new InvalidOperationException($"Can't access the rally flag ({RallyFlag.Id}) as it has already ended.");
        // Entering a second flag would overwrite the id that LeaveRallyFlagLocationCommand needs
        // to sign off from the first.
        if (player.CurrentlyVisitedRallyFlagId != null)
            throw new InvalidOperationException(
                $"Player is already in the location of Rally Flag {player.CurrentlyVisitedRallyFlagId}, must first exit the current one.");
        // Time goes along so that the guild judges by the same moment as the check above, and
        // Player so that a refusal can reach him.
        context.PublishCommand(player.GuildId, new MoveToRallyFlagLocationSharedCommand
        {
            PlayerId = context.PublicId, RallyFlagId = RallyFlag.Id, Time = context.Time, Player = Player,
        });
        // A refusal clears this only while it still holds the refused id.
        player.CurrentlyVisitedRallyFlagId = RallyFlag.Id;
        RallyFlag.Report(context);
    }
}
