/*
 * Gives talents the player and reads the rest from it at each access.
 */
namespace Ashmere.Model;

public sealed class EnergyReplenishmentParameters(PlayerModel player)
{
    public PlayerModel Player { get; } = player;

    /// <summary>
    /// Needs a player whose Combat and its Random are both set.
    /// </summary>
    public RandomModel Random => Player.Combat!.Random!;

    public int Amount => Player.LastMissionEnergyCost;
}
