namespace Ashmere.Model;

public sealed class BattlePassMilestone
{
    public string? Id;
    public int TotalNumberOfProgressItems;
    public string? FreePassGachaPlayerLevelIndependent;
    public string? FreePassGachaPlayerLevelDependent;
    public string? PremiumPassGachaPlayerLevelIndependent;
    public string? PremiumPassGachaPlayerLevelDependent;
}
