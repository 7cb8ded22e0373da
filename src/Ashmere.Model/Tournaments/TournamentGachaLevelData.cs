namespace Ashmere.Model;

using Ashmere.Model.Content;

/// <summary>The reward for a band of ranks.</summary>
public struct TournamentGachaLevelData
{
    /// <summary>The ranks, from 1.</summary>
    public IntRange Level;

    public Gacha Gacha;
}
