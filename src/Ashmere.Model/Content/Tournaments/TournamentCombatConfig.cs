namespace Ashmere.Model.Content;

/// <summary>The fights of a round. The Id is what a round's CombatConfigurationId names.</summary>
public sealed class TournamentCombatConfig : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>One entry for each stage of an attempt: stage n (the mission's tier n) takes entry n − 1.</summary>
    public List<TournamentCombatConfig_Stage> Stage { get; set; } = null!;
}
