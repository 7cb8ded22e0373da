namespace Ashmere.Model.Content;

public sealed class TournamentEnvironmentConfig_TournamentCombatVFX : IGedItem
{
    public string Id { get; set; } = null!;

    public bool Active { get; set; }

    /// <summary>The id of the particle effect.</summary>
    public string EffectId { get; set; } = null!;
}
