namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;
using Korvane.Sdk.ModelFramework;
using Vexo.Sdk;

public static partial class TournamentExtensions
{
    /// <summary>Stands for the map region in the keys of tournament missions.</summary>
    public const string TournamentRegionId = "Tournament";

    /// <summary>Called at each start of the game: hands out the rewards of tournaments that ended, then forgets them.</summary>
    public static void BootstrapTournament(
        this PlayerModel player, Ged ged, long time, Guid publicId, ILoggingService loggingService, IModelManager modelManager)
    {
        // Empty until tournaments can be played; until then there is nothing to hand out or to forget.
    }

    /// <summary>The player's loadout if it is complete, otherwise null.</summary>
    public static TournamentLoadout? GetTournamentLoadOut(this PlayerModel player, int tournamentIndex) =>
        player.Tournament.Data.TryGetValue(tournamentIndex, out var data) && data.Loadout is { IsValid: true } loadout
            ? loadout : null;

    public static TournamentLoadout SetTournamentLoadOut(
        this PlayerModel player, int tournamentIndex, List<string> companions, List<string> weapons)
    {
        var loadout = player.Tournament.GetOrCreateData(tournamentIndex).Loadout ??= new TournamentLoadout();
        loadout.UpdateLoadout(companions, weapons);
        return loadout;
    }

    /// <summary>Takes an item that the player lost out of all complete loadouts.</summary>
    public static void PurgeTournamentLoadouts(this PlayerModel player, string itemId)
    {
        foreach (var data in player.Tournament.Data.Values)
            if (data.Loadout is { IsValid: true } loadout)
                loadout.Remove(itemId);
    }

    /// <summary>What the player's loadout makes of a score in that round.</summary>
    internal static FixedPoint GetLoadoutMultiplier(
        this PlayerModel player, Ged ged, int tournamentIndex, TournamentDivisionRound? round) =>
        round == null ? 1
        : player.GetTournamentLoadOut(tournamentIndex)?.CalculateHooksMultipliers(ged, round.GetHooksInLists(null)) ?? 1;
}
