/*
 * Asks the guild to remove a flag whose time is up, after checking the player's copy of it. It
 * changes nothing in the player; RemoveRallyFlagFromGuildSharedCommand checks again and does the
 * removing.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Older games send it when they notice that a flag is over. This one leaves it to the next flag.</summary>
public sealed class RemoveRallyFlagFromGuildCommand : ModelCommand, IReadOnlyModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    /// <summary>As the player's game knows it.</summary>
    public RallyFlagModel RallyFlag = null!;

    public RemoveRallyFlagFromGuildCommand() { }

    public RemoveRallyFlagFromGuildCommand(PlayerModel player, RallyFlagModel rallyFlag)
    {
        Player = new ModelRef<PlayerModel>(player);
        RallyFlag = rallyFlag;
    }

    public override void Execute(ModelCommandContext context)
    {
        var player = Player.Ref;
        // With guilds disabled the command is dropped without an error.
        if (!SocialHelpers.AreGuildsEnabled(player, context.GetGed()))
            return;
        // With exactly 0 left the flag may go: started at 1000 with a life time of 500, it is
        // refused at 1499 and accepted at 1500.
        if (RallyFlag.MillisecondsLeft(context.Time) > 0)
            throw new InvalidOperationException(
                $"Can't remove rally flag (flare). Selected rally flag ({RallyFlag.Id}) timer not yet passed.");
        if (player.GuildId != RallyFlag.GuildId)
            throw new InvalidOperationException("Player has to belong to a guild that owns the Rally Flag in order to remove it.");
        RallyFlag.Report(context);
        // Only id and time are sent, as the guild looks up the flag in its own list.
        context.PublishCommand(
            player.GuildId, new RemoveRallyFlagFromGuildSharedCommand { RallyFlagId = RallyFlag.Id, Time = context.Time });
    }
}
