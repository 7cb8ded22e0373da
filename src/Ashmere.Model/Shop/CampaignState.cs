namespace Ashmere.Model;

public enum CampaignState
{
    Inactive = 0,
    Active = 1,
    Cooldown = 2,
    Passed = 3,
}
