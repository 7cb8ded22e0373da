namespace Ashmere.Model;

public sealed class BattlePassMilestoneModel
{
    public string? Id;
    public string? FreePassMilestoneId;
    public string? PremiumPassMilestoneId;
    public GachaModel? FreePassRewards;
    public GachaModel? PremiumPassRewards;
    public bool FreePassMilestoneClaimed;
    public bool PremiumPassMilestoneClaimed;
    public int TotalNumberOfProgressItems;
}
