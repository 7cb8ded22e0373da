/*
 * Execute goes through the ongoing tournaments, and Regenerate adds the tickets due in each to the
 * player's items. TicketRegenerationTime, kept per tournament in the player's data, is the due
 * time of the last ticket counted. If no tournament had one due, the command throws.
 */
namespace Ashmere.Model;

using Korvane.Sdk.ModelFramework;

/// <summary>Gives the tickets that came due in the running tournaments.</summary>
public sealed class TournamentRegenerateTicketCommand : ModelCommand
{
    public ModelRef<PlayerModel> Player = null!;

    public TournamentRegenerateTicketCommand() { }

    public TournamentRegenerateTicketCommand(PlayerModel player) => Player = new ModelRef<PlayerModel>(player);

    public override void Execute(ModelCommandContext context)
    {
        var isServed = false;
        // The |= calls Regenerate for each index, even after one has returned true.
        foreach (var index in context.GetGed().TournamentLookup.GetOngoingTournamentIndices(context.Time))
            isServed |= Regenerate(context, index);
        if (!isServed)
            throw new AccessViolationException();
    }

    private bool Regenerate(ModelCommandContext context, int tournamentIndex)
    {
        var (player, ged) = (Player.Ref, context.GetGed());
        var tournament = ged.TournamentLookup.Tournaments[tournamentIndex];
        if (!tournament.RequiresTickets)
            return false;
        var data = player.Tournament.GetOrCreateData(tournamentIndex);
        var interval = tournament.TicketRegenerationInterval;
        // The first ticket is due when the tournament starts.
        var last = data.TicketRegenerationTime != 0 ? data.TicketRegenerationTime : tournament.TimeRange.Start - interval;
        long due;
        // If the subtraction overflows, it throws instead of wrapping to a false count; the
        // tournament is then logged and counts as not served.
        try
        {
            due = checked(context.Time - last) / interval;
        }
        catch (OverflowException exception)
        {
            context.VexoContext.LoggingService.Error(() => exception.ToString());
            return false;
        }
        // With start 1000, interval 100 and nothing stored, last is 900. At 1250, due is 350 / 100
        // = 3, for tickets at 1000, 1100 and 1200.
        for (var i = 1L; i <= due; i++)
        {
            var gacha = new GachaModel(
                "TournamentTicketRegeneration", 1, GachaSource.TournamentTicketRegeneration, last + i * interval, false);
            gacha.Items.Add(new ItemModel { Id = tournament.TicketItemId, Amount = 1 });
            player.AddItems(
                context.ModelService, gacha, ged, context.AnalyticsManager, context.Time, ItemAdditionFlags.UseSoftAndHardCaps);
        }
        if (due < 1)
            return false;
        // Moves on by whole intervals and not to the current time, so the 50 left over in the
        // example count towards the next ticket.
        data.TicketRegenerationTime = last + due * interval;
        return true;
    }
}
