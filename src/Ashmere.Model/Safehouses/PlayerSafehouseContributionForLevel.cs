namespace Ashmere.Model;

public sealed class PlayerSafehouseContributionForLevel : IComparable<PlayerSafehouseContributionForLevel>
{
    public int Level;
    public int Amount;

    public int CompareTo(PlayerSafehouseContributionForLevel? other) =>
        other == null ? 1 : (Level, Amount).CompareTo((other.Level, other.Amount));
}
