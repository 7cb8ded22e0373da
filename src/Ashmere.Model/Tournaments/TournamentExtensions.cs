namespace Ashmere.Model;

using Ashmere.Model.Content;
using Korvane.Sdk.Math;

public static partial class TournamentExtensions
{
    public static bool HasTournamentLoadOut(this PlayerModel player, int tournamentIndex) =>
        player.GetTournamentLoadOut(tournamentIndex) != null;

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

    /// <summary>What one item adds to the multiplier of a loadout.</summary>
    public static FixedPoint CalculateScoreMultiplierForItem(
        Ged ged, string itemId, List<(string Hook, FixedPoint Multiplier)>? hooks)
    {
        FixedPoint multiplier = 0;
        foreach (var (hook, factor) in hooks ?? [])
            if (ged.Get<Item>(itemId).Tags?.Contains(hook) == true)
                multiplier += factor;
        return multiplier;
    }

    /// <summary>What the player's loadout makes of a score in that round.</summary>
    internal static FixedPoint GetLoadoutMultiplier(
        this PlayerModel player, Ged ged, int tournamentIndex, TournamentDivisionRound? round) =>
        round == null ? 1
        : player.GetTournamentLoadOut(tournamentIndex)?.CalculateHooksMultipliers(ged, round.GetHooksInLists(null)) ?? 1;
}
