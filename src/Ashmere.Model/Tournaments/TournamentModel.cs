namespace Ashmere.Model;

/// <summary>The player's part in tournaments, by tournament index.</summary>
public sealed partial class TournamentModel
{
    public OrderedDictionary<int, TournamentData> Data = [];

    /// <summary>Where the player finished the tournaments that are over.</summary>
    public OrderedDictionary<int, TournamentArchivedProgressPath> ArchivedData = [];

    /// <summary>The oldest first.</summary>
    public List<TournamentReward> PendingRewards = [];

    /// <summary>The rounds that are over, as the player left them, and his places between two rounds of tournaments that are over.</summary>
    public Aside<TournamentData> EndedRounds = new();

    /// <summary>The player's record of that tournament, made when missing.</summary>
    public TournamentData GetOrCreateData(int tournamentIndex)
    {
        if (!Data.TryGetValue(tournamentIndex, out var data))
            Data.Add(tournamentIndex, data = new TournamentData());
        return data;
    }
}
