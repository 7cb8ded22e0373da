namespace Ashmere.Model;

public sealed partial class PlayerSafehouseContributionForLevel
{
    public int Level;
    public int Amount;
}
